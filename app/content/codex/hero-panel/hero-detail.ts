import { useMemo } from 'react';
import type { ArkivaneEntry, HeroRecord } from '#shared/api/hero-files';
import { heroHasNoAbilities } from '#shared/codex/hero-content';
import { ownValue } from '#shared/lib/records';
import { useHeroContentStore } from '../../heroes/hero-content-store';

/** The data of a hero from the pack: the hero's record, completed by the strategy data. */
export interface HeroDetail extends Pick<HeroRecord, 'id' | 'name' | 'set' | 'archetype' | 'difficulty'> {
  /** The name of the set. */
  display_set: string;
  overview: readonly string[];
  strategy: readonly string[];
  counter_play: readonly string[];
  matchups: NonNullable<ArkivaneEntry['matchups']>;
  /** Archetype of the opponent → advice. */
  archetype_matchups: Readonly<Record<string, string>>;
  /** The pack contains no texts about the hero yet. */
  light: boolean;
}

function heroDetail(hero: HeroRecord, displaySet: string, entry: Partial<ArkivaneEntry>): HeroDetail {
  const { id, name, set, archetype, difficulty, overview, strategy } = hero;
  return {
    id,
    name,
    set,
    display_set: displaySet,
    archetype: archetype || (entry.archetype ?? ''),
    difficulty,
    overview: eitherList(overview, entry.overview),
    strategy: eitherList(strategy, entry.strategy),
    counter_play: entry.counterPlay ?? [],
    matchups: entry.matchups ?? {},
    archetype_matchups: entry.archetypeMatchups ?? {},
    light: heroHasNoAbilities(hero),
  };
}

/** The first list, or the second one if it is empty. */
function eitherList<T>(first: readonly T[] = [], second: readonly T[] = []): readonly T[] {
  return first.length > 0 ? first : second;
}

/** Null if the pack doesn't contain the hero. */
export function useHeroDetail(slug: string): HeroDetail | null {
  const characters = useHeroContentStore((store) => store.characters);
  const roster = useHeroContentStore((store) => store.roster);
  const arkivane = useHeroContentStore((store) => store.arkivane);
  return useMemo(() => {
    const hero = characters.find(({ id }) => id === slug);
    const listed = roster.find((entry) => entry.slug === slug);
    return hero && listed ? heroDetail(hero, listed.set, ownValue(arkivane ?? {}, slug) ?? {}) : null;
  }, [slug, characters, roster, arkivane]);
}
