import { isOneOf, ownValue } from '#shared/lib/records';

export const LOBBY_TIER_IDS = ['ranked', 'unranked', 'casual'] as const;

export type LobbyTierId = (typeof LOBBY_TIER_IDS)[number];

export interface LobbyTier {
  label: string;
  summary: string;
  /** Whether matches change the players' ratings. */
  elo: boolean;
  stats: boolean;
}

export const LOBBY_TIERS: Readonly<Record<LobbyTierId, LobbyTier>> = {
  ranked: {
    label: 'Ranked',
    summary: 'Standard rules, set in stone. Counts for ELO and stats.',
    elo: true,
    stats: true,
  },
  unranked: {
    label: 'Unranked',
    summary: 'Pick from presets. Counts for stats, not ELO.',
    elo: false,
    stats: true,
  },
  casual: {
    label: 'Casual',
    summary: 'Anything goes. No ELO, no stats — just for fun.',
    elo: false,
    stats: false,
  },
};

/** Ranked play needs at least this many heroes in the collection, or decks that are legal in the format. */
export const RANKED_MIN_HEROES = 3;
export const RANKED_MIN_DECKS = 3;

export function isLobbyTier(value: unknown): value is LobbyTierId {
  return isOneOf(LOBBY_TIER_IDS, value);
}

/** The names of the tiers in the API and in stored records. */
export const RANKED_TIERS = ['RANKED', 'UNRANKED', 'CASUAL'] as const;

export type RankedTier = (typeof RANKED_TIERS)[number];

const WIRE_TIERS: Readonly<Record<LobbyTierId, RankedTier>> = {
  ranked: 'RANKED',
  unranked: 'UNRANKED',
  casual: 'CASUAL',
};

export function toRankedTier(tier: unknown): RankedTier {
  return ownValue(WIRE_TIERS, tier) ?? 'CASUAL';
}
