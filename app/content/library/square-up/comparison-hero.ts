/*
 * Joins a hero from the pack with the strategy entry of the same id into the one shape that the
 * comparison renders. The pack decides whether the hero exists; the strategy data only adds to it.
 */
import type { ArkivaneEntry, HeroAbility, HeroRecord } from '#shared/api/hero-files';
import { ownValue } from '#shared/lib/records';

/** The data of a hero for the comparison. */
export interface ComparisonHero extends Pick<HeroRecord, 'id' | 'name'> {
  /**
   * Empty if neither source names one.
   */
  archetype: string;
  abilities: readonly ComparedAbility[];
  /**
   * Null if the record's ultimate has no name, so the views can test it directly.
   */
  ultimate: HeroRecord['ultimate'] | null;
  /** These fields come from the strategy data, if it contains the hero. */
  counter_play?: ArkivaneEntry['counterPlay'];
  matchups?: ArkivaneEntry['matchups'];
  arkivane_abilities?: ArkivaneEntry['abilities'];
  ratings?: ArkivaneEntry['ratings'];
}

export interface ComparedAbility extends Pick<HeroAbility, 'slot' | 'name' | 'type' | 'effects'> {
  activation_requirements: HeroAbility['activationRequirements'];
}

/** Null if the pack doesn't contain the hero. */
export function toComparisonHero(
  id: string | null,
  characters: readonly HeroRecord[],
  arkivane: Readonly<Record<string, ArkivaneEntry>> | null,
): ComparisonHero | null {
  // A null id equals no character's id, so "nothing chosen" takes the same way out as an unknown
  // hero.
  const hero = characters.find((character) => character.id === id);
  if (!hero) return null;
  // Undefined without strategy data or without an entry for this hero; the optional fields below
  // then stay undefined.
  const entry = ownValue(arkivane ?? {}, id);
  return {
    id: hero.id,
    name: hero.name,
    archetype: hero.archetype || (entry?.archetype ?? ''),
    abilities: hero.abilities.map(({ slot, name, type, effects, activationRequirements }) => ({
      slot,
      name,
      type,
      effects,
      activation_requirements: activationRequirements,
    })),
    ultimate: hero.ultimate.name ? hero.ultimate : null,
    counter_play: entry?.counterPlay,
    matchups: entry?.matchups,
    arkivane_abilities: entry?.abilities,
    ratings: entry?.ratings,
  };
}
