/** What a lobby's match counts for: rating and statistics, statistics only, or nothing. */
export const RANKED_TIERS = ['RANKED', 'UNRANKED', 'CASUAL'] as const;

export type RankedTier = (typeof RANKED_TIERS)[number];
