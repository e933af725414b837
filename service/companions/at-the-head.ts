import { randomInt } from 'node:crypto';
import { io, type Socket } from 'socket.io-client';
import type { LiveTournament } from '#shared/api/live-tournament-events';
import { MINUTE_MS, SECOND_MS } from '#shared/lib/dates';
import { canStartWith } from '#shared/tournament/live-tournaments';
import type { Player } from './at-the-table';

/** After so long without any news from a match, its players are assumed to have left. */
const QUIET_MS = 15 * MINUTE_MS;

/**
 * When only companions are left in a round, it is decided this soon: guests who have been eliminated may be waiting for
 * the next tournament.
 */
const ALONE_MS = 20 * SECOND_MS;

/**
 * A companion's part as the host of a live tournament: starts it and its rounds, and calls `onOver` a minute after the
 * winner was shown.
 */
export function holdTournament({ origin, token, time, isMadeUp }: Player, code: string, onOver: () => void) {
  const socket: Socket = io(`${origin}/tournament`, { auth: { token }, forceNew: true });
  const say = (event: string, details: object = {}) => socket.emit(event, { code, ...details });
  let stopWaiting = () => {};
  let tournament: LiveTournament | null = null;

  function after(ms: number, act: () => void): void {
    stopWaiting();
    stopWaiting = time.after(ms, act);
  }

  const hasGuests = () =>
    tournament?.participants.some(({ playerId, isEliminated }) => !isEliminated && !isMadeUp(playerId));

  function decideOpenMatches(): void {
    for (const { id: matchId, player1Id, player2Id } of tournament?.bracket ?? []) {
      const winnerId = [player1Id, player2Id].find((id) => id && isMadeUp(id)) ?? player1Id;
      if (tournament?.activeMatchIds.includes(matchId))
        say('tournament:override_result', { matchId, winnerId });
    }
  }

  socket.on('connect', () => say('tournament:rejoin'));
  socket.on('tournament:match_live_update', () => {
    if (hasGuests()) after(QUIET_MS, decideOpenMatches);
  });
  socket.on('tournament:state', (next: LiveTournament) => {
    tournament = next;
    const { status, format, participants } = next;
    stopWaiting();
    if (status === 'LOBBY') {
      const isAwaited = participants.every(({ playerId }) => isMadeUp(playerId));
      // Wait some seconds after the first guest: their friends may be joining, too.
      if (!isAwaited && canStartWith(format, participants.length))
        after(randomInt(10, 15) * SECOND_MS, () => say('tournament:start'));
    } else if (status === 'BRACKET_SHOW') {
      after(randomInt(5, 8) * SECOND_MS, () => say('tournament:start_round'));
    } else if (status === 'MATCH_ACTIVE') {
      after(hasGuests() ? QUIET_MS : ALONE_MS, decideOpenMatches);
    } else {
      after(MINUTE_MS, onOver);
    }
  });
  return () => {
    stopWaiting();
    socket.disconnect();
  };
}
