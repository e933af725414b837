import { isOneOf } from '#shared/lib/records';
import { compareNames, type Order } from '#shared/lib/sorting';
import { HERO_SETS } from './hero-traits';

/** A hero from the roster or from downloaded content. The latter may have sets that we don't know. */
export interface ListedHero {
  slug: string;
  name: string;
  set: string;
  archetype?: string;
  difficulty?: number;
}

/** The position of a set in lists. Unknown sets come last. */
export function heroSetRank(set: string): number {
  return isOneOf(HERO_SETS, set) ? HERO_SETS.indexOf(set) : HERO_SETS.length;
}

export function compareSets(a: string, b: string): number {
  return heroSetRank(a) - heroSetRank(b) || compareNames(a, b);
}

export function compareHeroNames(a: ListedHero, b: ListedHero): number {
  return compareNames(a.name, b.name);
}

export function compareHeroSets(a: ListedHero, b: ListedHero): number {
  return compareSets(a.set, b.set) || compareHeroNames(a, b);
}

/** Easiest first for 1, hardest first for -1. Equal heroes are sorted by name. */
export function compareHeroDifficulty(direction: 1 | -1): Order<ListedHero> {
  return (a, b) => direction * ((a.difficulty ?? 0) - (b.difficulty ?? 0)) || compareHeroNames(a, b);
}
