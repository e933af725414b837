/*
 * Sorts the heroes of the payload into the rows of the tier list. The chosen view picks a function
 * from `TIER_IN` that reads a hero's tier, and `tierBoardRows` groups the slugs by the result,
 * keeping the payload's order within each row.
 */
import type { HeroTierEntry, HeroTiersPayload } from '#shared/api/hero-tiers';
import { type HeroTier, TIER_LETTERS } from '#shared/codex/hero-tiers';
import { ownValue } from '#shared/lib/records';

export const TIER_LIST_TABS = [
  { value: 'community', label: 'Community' },
  { value: 'winrate', label: 'Win rate' },
  { value: 'mylist', label: 'My list' },
] as const;

export type TierListView = (typeof TIER_LIST_TABS)[number]['value'];

/** The slugs of the heroes in each row, in the service's order. */
export interface TierBoard {
  rows: readonly { tier: HeroTier; slugs: readonly string[] }[];
  /** Heroes without enough matches for a win rate. */
  noData: readonly string[];
  /** Heroes that the player hasn't rated. */
  unrated: readonly string[];
}

/**
 * A result of null or undefined means no tier in that view. A new view needs an entry here to
 * compile.
 */
const TIER_IN: Readonly<
  Record<TierListView, (hero: HeroTierEntry, mine: HeroTiersPayload['mine']) => HeroTier | null | undefined>
> = {
  community: ({ community }) => community.tier,
  winrate: ({ winRate }) => winRate?.tier,
  mylist: ({ slug }, mine) => ownValue(mine, slug),
};

/**
 * There is a row for each letter, even if its list of slugs is empty.
 */
export function tierBoardRows({ heroes, mine }: HeroTiersPayload, view: TierListView): TierBoard {
  const slugsIn = (tier: HeroTier | null) =>
    heroes.filter((hero) => (TIER_IN[view](hero, mine) ?? null) === tier).map(({ slug }) => slug);
  // The heroes without a tier: they are `noData` by win rate and `unrated` in the player's list.
  // In the community view they are in none of the lists.
  const others = slugsIn(null);
  return {
    rows: TIER_LETTERS.map((tier) => ({ tier, slugs: slugsIn(tier) })),
    noData: view === 'winrate' ? others : [],
    unrated: view === 'mylist' ? others : [],
  };
}
