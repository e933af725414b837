/*
 * Fetches a player's statistics and turns them into display values. Missing figures get a fallback
 * here, so callers only have to handle null, which stands for no usable answer at all.
 */
import type { PlayerStatsSummary } from '#shared/api/stats';
import { numberOr } from '#shared/lib/numbers';
import { isRecord } from '#shared/lib/records';
import { pctOf } from '#shared/stats/measures';
import { fetchForPlayer } from '../core/api/fetch-for-player';

/** The figures of all games together, ready to be shown. */
export interface PlayerStats {
  rating: string;
  winRate: string;
  gamesPlayed: number;
}

/** Null when the service doesn't tell. */
export async function fetchPlayerStats(playerId: string): Promise<PlayerStats | null> {
  const answer = await fetchForPlayer(`/api/stats/${encodeURIComponent(playerId)}`);
  return isRecord(answer) ? playerStats(answer) : null;
}

export function playerStats({ player, combined }: Partial<PlayerStatsSummary>): PlayerStats {
  const wins = numberOr(combined?.wins, 0);
  // The win rate ignores games that were neither won nor lost: 3 wins and 1 loss are measured
  // against 4, even if gamesPlayed is 5.
  const decided = wins + numberOr(combined?.losses, 0);
  return {
    rating: String(numberOr(player?.eloRating, '—')),
    winRate: `${pctOf(wins, decided)}%`,
    gamesPlayed: numberOr(combined?.gamesPlayed, 0),
  };
}
