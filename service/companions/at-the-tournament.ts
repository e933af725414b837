import { randomInt } from 'node:crypto';
import { io, type Socket } from 'socket.io-client';
import type { LiveTournament, MatchReadyNotice } from '#shared/api/live-tournament-events';
import { HERO_ROSTER } from '#shared/codex/roster';
import { hasHeroes } from '#shared/games/has-heroes';
import { MINUTE_MS } from '#shared/lib/dates';
import { shuffled } from '#shared/lib/lists';
import { CHARACTER_POOL_SIZE } from '#shared/tournament/live-tournaments';
import { type Player, playAlong } from './at-the-table';

/** A made-up player's part in a live tournament: ready soon, fair with results, there until it's over for them. */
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

  /** At a table of two made-up players nobody counts what card games are won by. */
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
    // What is said right before a connection ends isn't heard.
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
    // It is told again after every outage.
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
    // They weren't let in.
    if (!tournament) leave();
  });
  return () => {
    leaveTable();
    socket.disconnect();
  };
}
