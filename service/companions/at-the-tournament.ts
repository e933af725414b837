import { randomInt } from 'node:crypto';
import { io, type Socket } from 'socket.io-client';
import type { LiveTournament, MatchReadyNotice } from '#shared/api/live-tournament-events';
import { HERO_ROSTER } from '#shared/codex/roster';
import { hasHeroes } from '#shared/games/has-heroes';
import { MINUTE_MS } from '#shared/lib/dates';
import { shuffled } from '#shared/lib/lists';
import { CHARACTER_POOL_SIZE } from '#shared/tournament/live-tournaments';
import { type Player, playAlong } from './at-the-table';

/**
 * A companion's part as a player in a live tournament: gets ready soon, confirms reported results, and stays until the
 * tournament is over.
 */
export function takePart(player: Player, code: string, onOver: () => void): () => void {
  const { id, origin, token, time, isMadeUp } = player;
  const socket: Socket = io(`${origin}/tournament`, { auth: { token }, forceNew: true });
  const characterPool = shuffled(HERO_ROSTER.map(({ slug }) => slug)).slice(0, CHARACTER_POOL_SIZE);
  let tournament: LiveTournament | null = null;
  let tableCode = '';
  let leaveTable = () => {};

  const say = (event: string, details: object = {}) => socket.emit(event, { code, ...details });
  const soon = (act: () => void) => time.after(randomInt(1200, 2800), act);
  const ownMatch = () =>
    tournament?.bracket.find(
      ({ id: matchId, player1Id, player2Id }) =>
        tournament?.activeMatchIds.includes(matchId) && [player1Id, player2Id].includes(id),
    );

  function leave(): void {
    socket.disconnect();
    onOver();
  }

  /**
   * Ends a card match between two companions: nobody counts lives there, so the one with the higher id reports the other
   * as the winner.
   */
  function giveIn(matchId: string): void {
    const match = ownMatch();
    const opponentId = match?.player1Id === id ? match.player2Id : match?.player1Id;
    if (match?.id !== matchId || !opponentId || !isMadeUp(opponentId) || id < opponentId) return;
    say('tournament:match_result', { matchId, winnerId: opponentId });
  }

  socket.on('connect', () => say('tournament:join', { characterPool }));
  socket.on('tournament:state', (next: LiveTournament) => {
    tournament = next;
    const { status, hostId, participants } = next;
    const everybody = [hostId, ...participants.map(({ playerId }) => playerId)];
    if (status === 'TOURNAMENT_END') return leave();
    // Disconnect only after the acknowledgement, or the event may be lost.
    if (status === 'LOBBY' && everybody.every(isMadeUp))
      return void socket.emit('tournament:leave', { code }, leave);
    const match = ownMatch();
    const { pendingResult } = match ?? {};
    if (pendingResult && pendingResult.reportedBy !== id) {
      soon(() => say('tournament:confirm_result', { matchId: match?.id, accept: true }));
    }
  });
  socket.on('tournament:match_ready', ({ matchId }: MatchReadyNotice) =>
    soon(() => say('tournament:approve_match', { matchId, characterId: characterPool[0] })),
  );
  socket.on('tournament:match_started', ({ matchId, roomCode }: { matchId: string; roomCode: string }) => {
    // The service sends this again after every reconnect.
    if (roomCode === tableCode) return;
    tableCode = roomCode;
    leaveTable();
    leaveTable = playAlong(player, roomCode, 0);
    if (!hasHeroes(tournament?.settings.gameType)) {
      time.after(randomInt(3 * MINUTE_MS, 6 * MINUTE_MS), () => giveIn(matchId));
    }
  });
  socket.on('tournament:cancelled', leave);
  socket.on('tournament:kicked', leave);
  socket.on('tournament:error', () => {
    // An error before the first state means that joining was refused.
    if (!tournament) leave();
  });
  return () => {
    leaveTable();
    socket.disconnect();
  };
}
