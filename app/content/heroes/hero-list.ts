/*
 * Joins the shared roster with the hero tiers into one list and indexes it by slug. Both are built
 * once, on import, so a roster hero without a tier makes the import fail.
 */
import { HERO_TIERS, type HeroTier } from '#shared/codex/hero-tiers';
import { HERO_SET_ACCENTS, HERO_SETS } from '#shared/codex/hero-traits';
import { isExtraRosterHero, ALL_HEROES as ROSTER, type RosterHero } from '#shared/codex/roster';
import { ownValue } from '#shared/lib/records';

export interface HeroListEntry extends RosterHero {
  tier: HeroTier;
  /**
   * Left out for other heroes rather than set to false.
   */
  unreleased?: true;
}

export const HERO_SET_ORDER = HERO_SETS;
export const HERO_SET_COLORS = HERO_SET_ACCENTS;

/** The colour of a set. A newer service may have sets that this version doesn't know. */
export const heroSetColor = (set: string) => ownValue(HERO_SET_COLORS, set) ?? 'var(--muted)';

/** In the order of the roster. */
export const ALL_HEROES: readonly HeroListEntry[] = ROSTER.map((hero) => ({
  ...hero,
  tier: tierOf(hero.slug),
  ...(isExtraRosterHero(hero.slug) && { unreleased: true }),
}));

/**
 * A function declaration is hoisted, so the list above can call it during evaluation.
 */
function tierOf(slug: string): HeroTier {
  const tier = ownValue(HERO_TIERS, slug);
  if (!tier) throw new Error(`all-characters: no HERO_TIERS entry for slug "${slug}"`);
  return tier;
}

const HEROES_BY_SLUG = new Map(ALL_HEROES.map((hero) => [hero.slug, hero]));

export function listedHero(slug: string): HeroListEntry | undefined {
  return HEROES_BY_SLUG.get(slug);
}
