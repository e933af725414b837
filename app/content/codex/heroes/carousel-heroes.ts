import type { HeroTiersPayload } from '#shared/api/hero-tiers';
import type { HeroTier } from '#shared/codex/hero-tiers';
import type { HeroRosterEntry } from '../../heroes/hero-roster';

export interface CarouselHero extends HeroRosterEntry {
  /** What the community holds of the hero. */
  tier: HeroTier | null;
}

/** Without the heroes whom the community has given no tier. */
export function communityTierBySlug(payload: HeroTiersPayload | null): ReadonlyMap<string, HeroTier> {
  const rated = payload?.heroes.flatMap(({ slug, community }) =>
    community.tier ? [[slug, community.tier] as const] : [],
  );
  return new Map(rated);
}
