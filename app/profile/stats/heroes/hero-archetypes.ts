/*
 * Maps hero slugs to archetypes and archetypes to colours, and counts a player's heroes per
 * archetype for the filter.
 */
import type { HeroStatRow } from '#shared/api/stats';
import type { HeroArchetype } from '#shared/codex/hero-traits';
import { compareNames } from '#shared/lib/sorting';
import { ALL_HEROES } from '../../../content/heroes/hero-list';
import { HUES } from '../../../content/heroes/hues';

/**
 * Built once when the module loads. The type promises an archetype for any string, but an unknown
 * slug gives undefined.
 */
export const HERO_ARCHETYPE_BY_SLUG: Readonly<Record<string, HeroArchetype>> = Object.fromEntries(
  ALL_HEROES.map(({ slug, archetype }) => [slug, archetype]),
);

export const ARCHETYPE_BAR_COLORS: Readonly<Record<HeroArchetype, string>> = {
  'All-In': HUES.orange,
  'Slow Burn': HUES.cyan,
  'Full Board': 'var(--magenta)',
  'Buh Bye': HUES.yellow,
  'Iron Dial': HUES.green,
};

/** The archetypes of the player's heroes, with the number of heroes. */
export function archetypeOptions(heroes: readonly HeroStatRow[]): { value: string; count: number }[] {
  // The empty list makes flatMap drop heroes without a known archetype. Two All-In heroes and one
  // Iron Dial give counts of 2 and 1.
  const played = heroes.flatMap(({ slug }) => HERO_ARCHETYPE_BY_SLUG[slug] ?? []);
  return [...new Set(played)]
    .sort(compareNames)
    .map((value) => ({ value, count: played.filter((archetype) => archetype === value).length }));
}
