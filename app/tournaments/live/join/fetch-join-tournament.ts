/*
 * Tries the input as an id first, and just a 404 for something shaped like a join code leads to
 * the lookup by code, whose id is then loaded the same way.
 */
import { JoinCodeAnswer } from '#shared/api/tournament-calls';
import { JoinableTournament } from '#shared/api/tournaments';
import { isSafeId } from '#shared/lib/ids';
import { isJoinCode } from '#shared/shops/shop-tournaments';
import { callService, FailedCall } from '../../../core/api/call-service';

const byId = (id: string) =>
  callService(`/api/tournament/tournaments/${encodeURIComponent(id)}`, JoinableTournament);

/** Loads the tournament with this id or join code. Rejects if there is none. */
export async function fetchJoinTournament(idOrCode: string): Promise<JoinableTournament> {
  try {
    // The await keeps a rejection inside this try; a bare return would pass the catch by.
    return await byId(idOrCode);
  } catch (error) {
    const isUnknown = error instanceof FailedCall && error.status === 404;
    if (!isUnknown || !isJoinCode(idOrCode)) throw error;
    const path = `/api/tournament/by-join/${encodeURIComponent(idOrCode)}`;
    const { id } = await callService(path, JoinCodeAnswer, { via: fetch });
    // The answered id is checked before use. For an unfit one the first 404 is thrown again, as if
    // nothing was found.
    if (!isSafeId(id)) throw error;
    return byId(id);
  }
}
