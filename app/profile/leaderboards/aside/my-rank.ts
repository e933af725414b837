/*
 * Finds the player's rank, either by looking them up in the in-person ranking or by asking for
 * their own online rank.
 */
import type { GameType } from '#shared/games/game-types';
import { ratingSurface } from '#shared/games/rating';
import { type MyRank, myRankFrom } from '#shared/stats/leaderboard';
import { isRefusal } from '../../../core/api/call-service';
import { fetchInPersonRanks, fetchOwnRank } from '../leaderboard-client';

type MyRankState = MyRank | { status: 'signin' };

/** The player's rank in a game. For games that aren't played online, it is the in-person rank. */
export async function fetchMyRank(game: GameType, playerId: string): Promise<MyRankState> {
  try {
    if (ratingSurface(game) === 'throne_room') return myRankFrom(await fetchInPersonRanks(game), playerId);
    const { rank, ...figures } = await fetchOwnRank(game, playerId);
    // Without a rank the other figures are dropped, because the unranked state has no place for
    // them.
    return rank === null ? { status: 'unranked' } : { status: 'ready', rank, ...figures };
  } catch (error) {
    // A 401 becomes an ordinary answer that asks for sign-in; other errors reach the caller, which
    // can offer a retry.
    if (isRefusal(error) && error.status === 401) return { status: 'signin' };
    throw error;
  }
}
