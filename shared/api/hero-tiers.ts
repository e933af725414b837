import { type HeroTier, TIER_LETTERS } from '#shared/codex/hero-tiers';
import { id, list, map, number, oneOf, orNull, type Read, record } from '#shared/lib/reading';

/** Players' votes on how strong each hero is: `/api/hero-tiers` */

const Tier = oneOf(TIER_LETTERS);

export const HeroTierEntry = record({
  /** The hero's slug. */
  slug: id,
  community: record({
    /** Without votes, the hero's starting tier. */
    tier: orNull(Tier),
    votes: number,
    distribution: record({ S: number, A: number, B: number, C: number, D: number }),
  }),
  /** The tier by online results; null until enough games were played. */
  winRate: orNull(record({ tier: Tier, rate: number, games: number })),
  /** The number of online games so far. */
  games: number,
});
export type HeroTierEntry = Read<typeof HeroTierEntry>;

/** GET `/api/hero-tiers` */
export const HeroTiersPayload = record({
  heroes: list(HeroTierEntry),
  /** Hero slug → the player's own vote. */
  mine: map(Tier),
  /** How many online games are needed for a win rate. */
  minGames: number,
});
export type HeroTiersPayload = Read<typeof HeroTiersPayload>;

/** PUT `/api/hero-tiers/<slug>`. DELETE removes the vote. */
export interface TierVoteRequest {
  tier: HeroTier;
}

/** The hero after the vote, and the player's current vote. */
export const TierVoteAnswer = record({ hero: HeroTierEntry, mine: orNull(Tier) });
export type TierVoteAnswer = Read<typeof TierVoteAnswer>;
