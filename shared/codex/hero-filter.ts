/*
 * Narrows a list of heroes to those that pass every selected filter and sorts what is left. Each
 * hero has to pass the four sets of choices, with its tier looked up by slug, and then match the
 * query in its name, set or archetype.
 */
import { ownValue } from '#shared/lib/records';
import { matchesQuery } from '#shared/lib/search';
import type { Order } from '#shared/lib/sorting';
import { compareHeroDifficulty, compareHeroNames, compareHeroSets, type ListedHero } from './hero-order';
import { HERO_TIERS } from './hero-tiers';

/** The selected filters. An empty or missing set matches all heroes. */
export interface HeroFilter {
  sets: ReadonlySet<string>;
  archetypes: ReadonlySet<string>;
  tiers?: ReadonlySet<string>;
  complexities?: ReadonlySet<number>;
  query: string;
  sort: 'name' | 'set' | 'complexity-asc' | 'complexity-desc';
  /** Replaces the default tiers. */
  tierBySlug?: Readonly<Record<string, string>>;
}

/** All orders except by name. */
const HERO_ORDERS: Readonly<Record<string, Order<ListedHero>>> = {
  set: compareHeroSets,
  'complexity-asc': compareHeroDifficulty(1),
  'complexity-desc': compareHeroDifficulty(-1),
};

/**
 * A hero without the value passes while nothing is chosen, but fails as soon as something is: with
 * complexities {3}, a hero without a difficulty is dropped.
 */
function admits<T>(choices: ReadonlySet<T> | undefined, value: T | undefined): boolean {
  return !choices?.size || (value !== undefined && choices.has(value));
}

/**
 * Sorts the array that `filter` creates, so `heroes` keeps its own order. 'name' has no entry in
 * HERO_ORDERS and falls back to compareHeroNames.
 */
export function filterHeroes<H extends ListedHero>(heroes: readonly H[], filter: HeroFilter): H[] {
  const tierBySlug = filter.tierBySlug ?? HERO_TIERS;
  return heroes
    .filter(
      ({ slug, name, set, archetype, difficulty }) =>
        admits(filter.sets, set) &&
        admits(filter.archetypes, archetype) &&
        admits(filter.tiers, ownValue(tierBySlug, slug)) &&
        admits(filter.complexities, difficulty) &&
        [name, set, archetype ?? ''].some((text) => matchesQuery(text, filter.query)),
    )
    .sort(ownValue(HERO_ORDERS, filter.sort) ?? compareHeroNames);
}
