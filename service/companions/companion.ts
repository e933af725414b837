import { randomInt } from 'node:crypto';
import { io, type Socket } from 'socket.io-client';
import type { DraftState } from '#shared/api/drafts';
import type { LobbyState } from '#shared/api/lobbies';
import type { MatchmakingJoin, ProposedMatch } from '#shared/api/matchmaking';
import type { PlayerRecord } from '#shared/api/players';
import { HERO_ROSTER } from '#shared/codex/roster';
import { hasHeroes } from '#shared/games/has-heroes';
import { SECOND_MS } from '#shared/lib/dates';
import { shuffled } from '#shared/lib/lists';
import { DECKS_TO_BRING } from '#shared/lobby/deck-modes';
import { BRING_COUNT, DraftMode } from '#shared/lobby/draft-modes';
import { hasDraft } from '#shared/lobby/has-draft';
import { holdTournament } from './at-the-head';
import { type Player, playAlong } from './at-the-table';
import { takePart } from './at-the-tournament';
import { draftMove } from './draft-moves';

const ANSWER_MS = 10 * SECOND_MS;

interface Surroundings extends Omit<Player, 'id'> {
  player: PlayerRecord;
  deckIds(gameType: string, format: string): string[];
}

/**
 * A simulated player that uses only what a client could: its socket and its token. It waits before it acts, like a
 * person.
 */
export function companion({ origin, token, player, time, deckIds, isMadeUp }: Surroundings) {
  const socket: Socket = io(origin, { auth: { token }, forceNew: true });
  const me: Player = { id: player.id, origin, token, time, isMadeUp };
  /** The code of the current lobby or match. */
  let code = '';
  let stopThinking = () => {};
  let isJoining = false;
  let tableCode = '';
  let leaveTable = () => {};
  let leaveTournament = () => {};
  let ownTournament = '';

  /** Delays an action, and drops the previous one if that hasn't run yet. */
  function soon(act: () => void): void {
    stopThinking();
    stopThinking = time.after(randomInt(1200, 2800), act);
  }

  function inLobby(next: LobbyState): void {
    code = next.code;
    const own = next.players.find(({ id }) => id === player.id);
    if (!own || next.players.length < 2) return;
    const { gameType = 'DICE_THRONE', format = '', deckMode = 'select', maxPlayers } = next.settings;
    const isHeroGame = hasHeroes(gameType);
    const decksToBring = isHeroGame ? 0 : DECKS_TO_BRING[deckMode].min;

    if ((own.decks?.length ?? 0) < decksToBring) {
      soon(() =>
        socket.emit('lobby:set_decks', { deckIds: deckIds(gameType, format).slice(0, decksToBring) }),
      );
    } else if (!own.isReady) {
      soon(() => socket.emit('player_ready', { ready: true }));
    } else if (
      own.isHost &&
      next.players.length === maxPlayers &&
      next.players.every(({ isReady }) => isReady)
    ) {
      soon(() =>
        hasDraft(next.settings)
          ? socket.emit('draft:start', { lobbyCode: next.code })
          : socket.emit('start_game', { characterIds: {} }),
      );
    }
  }

  function inDraft(draft: DraftState): void {
    const move = draftMove(draft, player.id);
    if (!move) return;
    const [event, choice] = move;
    soon(() => socket.emit(event, { lobbyCode: code, playerId: player.id, ...choice }));
  }

  async function sitDown(lobbyCode: string): Promise<void> {
    const answer = await socket.emitWithAck('join_lobby', {
      code: lobbyCode,
      playerName: player.displayName,
    });
    if (answer.lobby) inLobby(answer.lobby);
  }

  socket.on('connect', () => {
    // After an outage: a player who doesn't rejoin loses their seat.
    if (!code) return;
    void sitDown(code);
    socket.emit('draft:join', { lobbyCode: code });
  });
  socket.on('lfg:invite_to', ({ lobbyCode }: { lobbyCode: string }) => soon(() => void sitDown(lobbyCode)));
  socket.on('lobby_state_update', inLobby);
  socket.on('draft:starting', ({ lobbyCode }) => socket.emit('draft:join', { lobbyCode }));
  socket.on('draft_state_update', inDraft);
  socket.on('matchmaking:pending', ({ matchId }: ProposedMatch) =>
    soon(() => socket.emit('matchmaking:accept', { matchId })),
  );
  socket.on('game:ready', ({ roomCode }) => {
    // The service sends this again when a client rejoins a draft that is over.
    if (roomCode === tableCode) return;
    tableCode = roomCode;
    leaveTable();
    leaveTable = playAlong(me, roomCode);
  });
  socket.on('matchmaking:matched', ({ lobbyCode }) => {
    code = lobbyCode;
    // Wait, because the draft may already have started: starting it again would cancel the move that `soon` has
    // scheduled.
    time.after(2 * SECOND_MS, () => socket.emit('draft:start', { lobbyCode }));
  });

  return {
    player,
    sitDown,
    /** Joins matchmaking with the same wishes as another player, so that the two are matched. */
    async search({ gameType, format, queueType, selectionMode, deckMode }: MatchmakingJoin): Promise<void> {
      // A second request would replace the first, and with it a match that may just have been found.
      if (isJoining) return;
      isJoining = true;
      const { collection } = player;
      const shelf = collection.length > 0 ? collection : HERO_ROSTER.map(({ slug }) => slug);
      const needed = deckMode ? Math.max(1, DECKS_TO_BRING[deckMode].min) : 0;
      const wish = {
        gameType,
        format,
        queueType,
        selectionMode,
        roster: selectionMode === DraftMode.RANDOM ? [] : shuffled(shelf).slice(0, BRING_COUNT),
        ...(deckMode && { deckMode, deckIds: deckIds(gameType, format).slice(0, needed) }),
        confirmMatch: true,
      };
      // There is no acknowledgement when the service is shut down.
      await socket
        .timeout(ANSWER_MS)
        .emitWithAck('matchmaking:join', wish)
        .catch(() => {});
      isJoining = false;
    },
    joinTournament(tournamentCode: string): void {
      // Already joining this one.
      if (tournamentCode === ownTournament) return;
      leaveTournament();
      ownTournament = tournamentCode;
      leaveTournament = takePart(me, tournamentCode, () => {
        ownTournament = '';
      });
    },
    holdTournament(tournamentCode: string, onOver: () => void): void {
      leaveTournament();
      leaveTournament = holdTournament(me, tournamentCode, onOver);
    },
    stopSearching: () => void socket.emit('matchmaking:leave'),
    leave() {
      leaveTable();
      leaveTournament();
      socket.disconnect();
    },
  };
}
