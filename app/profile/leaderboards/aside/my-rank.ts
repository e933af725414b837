import type { GameType } from '#shared/games/game-types';
import { ratingSurface } from '#shared/games/rating';
import { type MyRank, myRankFrom } from '#shared/stats/leaderboard';
import { isRefusal } from '../../../core/api/call-service';
import { fetchInPersonRanks, fetchOwnRank } from '../leaderboard-client';

type MyRankState = MyRank | { status: 'signin' };

/** Where a player stands in the ratings of a game, which count real tables where it isn't played online. */
export async function fetchMyRank(game: GameType, playerId: string): Promise<MyRankState> {
  try {
    if (ratingSurface(game) === 'throne_room') return myRankFrom(await fetchInPersonRanks(game), playerId);
    const { rank, ...figures } = await fetchOwnRank(game, playerId);
    return rank === null ? { status: 'unranked' } : { status: 'ready', rank, ...figures };
  } catch (error) {
    if (isRefusal(error) && error.status === 401) return { status: 'signin' };
    throw error;
  }
}
