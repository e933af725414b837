import { PlayerProfileSummary } from '#shared/api/player-profiles';
import {
  GameStatsBreakdown,
  HeroStatRow,
  MatchHistoryEntry,
  PlayerTournamentEntry,
  ProfileStats,
} from '#shared/api/stats';
import { list, type Read, type Schema } from '#shared/lib/reading';
import { callService, isRefusal } from '../../core/api/call-service';
import { playerPath } from '../../core/api/player-requests';

const HISTORY_LENGTH = 50;

/** The data for the tabs of a profile. Parts that failed to load are null or empty. */
export type PlayerData = Awaited<ReturnType<typeof loadPlayerData>>;

export async function loadPlayerData(playerId: string, signal: AbortSignal) {
  /** True if a part failed because of a server or network error, so that it can be tried again. */
  let isPartial = false;
  const ask = <S extends Schema, F>(path: string, schema: S, missing: F): Promise<Read<S> | F> =>
    callService(path, schema, { signal }).catch((error) => {
      if (!isRefusal(error) || error.status >= 500) isPartial = true;
      return missing;
    });
  const player = playerPath(playerId);
  const stats = `/api/stats/${encodeURIComponent(playerId)}`;
  const [summary, statsSummary, heroStats, gameBreakdowns, history, tournaments] = await Promise.all([
    ask(`${player}/profile`, PlayerProfileSummary, null),
    ask(stats, ProfileStats, null),
    ask(`${stats}/heroes`, list(HeroStatRow), []),
    ask(`${stats}/games`, list(GameStatsBreakdown), []),
    ask(`${stats}/history?limit=${HISTORY_LENGTH}`, list(MatchHistoryEntry), []),
    ask(`${player}/tournaments`, list(PlayerTournamentEntry), []),
  ]);
  return { summary, stats: statsSummary, heroStats, gameBreakdowns, history, tournaments, isPartial };
}
