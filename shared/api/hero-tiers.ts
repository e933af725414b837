import { type HeroTier, TIER_LETTERS } from '#shared/codex/hero-tiers';
import { id, list, map, number, oneOf, orNull, type Read, record } from '#shared/lib/reading';

/** How strong players hold the heroes to be: `/api/hero-tiers` */

const Tier = oneOf(TIER_LETTERS);

export const HeroTierEntry = record({
  /** The hero's. */
  slug: id,
  community: record({
    /** Without votes, where the hero starts. */
    tier: orNull(Tier),
    votes: number,
    distribution: record({ S: number, A: number, B: number, C: number, D: number }),
  }),
  /** What comes of it online; null until enough games have been played. */
  winRate: orNull(record({ tier: Tier, rate: number, games: number })),
  /** Online, so far. */
  games: number,
});
export type HeroTierEntry = Read<typeof HeroTierEntry>;

/** GET `/api/hero-tiers` */
export const HeroTiersPayload = record({
  heroes: list(HeroTierEntry),
  /** The player's own votes, by hero. */
  mine: map(Tier),
  /** How many online games it takes for a win rate. */
  minGames: number,
});
export type HeroTiersPayload = Read<typeof HeroTiersPayload>;

/** PUT `/api/hero-tiers/<slug>`. DELETE takes the vote back. */
export interface TierVoteRequest {
  tier: HeroTier;
}

/** What has become of the hero by the vote, and the player's vote as it now stands. */
export const TierVoteAnswer = record({ hero: HeroTierEntry, mine: orNull(Tier) });
export type TierVoteAnswer = Read<typeof TierVoteAnswer>;
