/*
 * Loads a player's summary and turns it into texts for display; the number of games stays a
 * number, so that callers can compare and format it.
 */
import { PlayerStatsSummary } from '#shared/api/stats';
import { pctOf } from '#shared/stats/measures';
import { callService } from '../../core/api/call-service';

/** The figures of all games together, formatted. */
export interface PlayerStats {
  rating: string;
  winRate: string;
  gamesPlayed: number;
}

export function fetchPlayerStats(playerId: string, signal: AbortSignal): Promise<PlayerStats> {
  const path = `/api/stats/${encodeURIComponent(playerId)}`;
  return callService(path, PlayerStatsSummary, { signal }).then(playerStats);
}

/**
 * Games neither won nor lost don't affect the win rate, and a missing rating becomes a dash.
 */
export function playerStats({ player, combined }: PlayerStatsSummary): PlayerStats {
  const { gamesPlayed, wins, losses } = combined;
  return {
    rating: String(player.eloRating ?? '—'),
    winRate: `${pctOf(wins, wins + losses)}%`,
    gamesPlayed,
  };
}
