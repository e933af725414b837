import { PlayerStatsSummary } from '#shared/api/stats';
import { pctOf } from '#shared/stats/measures';
import { ratingOf } from '#shared/stats/skill-rating';
import { refreshFromService } from '../../core/api/call-service';

/** The figures of all games together, ready to be shown. */
export interface PlayerStats {
  rating: string;
  winRate: string;
  gamesPlayed: number;
}

/** Null when the service doesn't tell. */
export async function fetchPlayerStats(playerId: string): Promise<PlayerStats | null> {
  const summary = await refreshFromService(`/api/stats/${encodeURIComponent(playerId)}`, PlayerStatsSummary);
  return summary && playerStats(summary);
}

export function playerStats({ player, combined }: PlayerStatsSummary): PlayerStats {
  const { gamesPlayed, wins, losses } = combined;
  return {
    rating: String(ratingOf(player) ?? '—'),
    winRate: `${pctOf(wins, wins + losses)}%`,
    gamesPlayed,
  };
}
