import { randomInt } from 'node:crypto';
import { io, type Socket } from 'socket.io-client';
import type { LiveTournament } from '#shared/api/live-tournament-events';
import { MINUTE_MS, SECOND_MS } from '#shared/lib/dates';
import { canStartWith } from '#shared/tournament/live-tournaments';
import type { Player } from './at-the-table';

/** Nobody is at a table from which so long nothing is heard. */
const QUIET_MS = 15 * MINUTE_MS;

/** So soon the rest is decided without guests, who may be waiting for the next one. */
const ALONE_MS = 20 * SECOND_MS;

/** A made-up host's part in a live tournament: begins it and its rounds, and tells when its winner was seen. */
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
      // Friends may come together.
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
