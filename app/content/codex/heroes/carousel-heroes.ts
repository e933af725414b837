import type { HeroTiersPayload } from '#shared/api/hero-tiers';
import type { HeroTier } from '#shared/codex/hero-tiers';
import type { HeroRosterEntry } from '../../heroes/hero-roster';

export interface CarouselHero extends HeroRosterEntry {
  /** The tier by the votes of the community. */
  tier: HeroTier | null;
}

/** Slug → tier by the votes of the community. Heroes without a tier are left out. */
export function communityTierBySlug(payload: HeroTiersPayload | null): ReadonlyMap<string, HeroTier> {
  const rated = payload?.heroes.flatMap(({ slug, community }) =>
    community.tier ? [[slug, community.tier] as const] : [],
  );
  return new Map(rated);
}
