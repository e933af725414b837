import type { HeroRecord } from '#shared/api/hero-files';
import { ownValue } from '#shared/lib/records';
import { HERO_SET_NAMES } from './hero-sets';

/** A hero as lists and pickers need it. `set` is the name of the set, or its key if this version doesn't know it. */
export interface HeroRosterEntry
  extends Pick<HeroRecord, 'name' | 'set' | 'archetype' | 'difficulty' | 'unreleased' | 'startingHealth'> {
  slug: string;
}

export function rosterEntry(hero: HeroRecord): HeroRosterEntry {
  const { id, name, set, archetype, difficulty, unreleased, startingHealth } = hero;
  const setName = ownValue(HERO_SET_NAMES, set) ?? set;
  return { slug: id, name, set: setName, archetype, difficulty, unreleased, startingHealth };
}
