import { randomInt } from 'node:crypto';
import { io, type Socket } from 'socket.io-client';
import type { DraftState } from '#shared/api/drafts';
import type { LobbyState } from '#shared/api/lobbies';
import type { MatchmakingJoin, ProposedMatch } from '#shared/api/matchmaking';
import type { PlayerRecord } from '#shared/api/players';
import { HERO_ROSTER } from '#shared/codex/roster';
import { shuffled } from '#shared/lib/lists';
import { DECKS_TO_BRING } from '#shared/lobby/deck-modes';
import { BRING_COUNT, DraftMode } from '#shared/lobby/draft-modes';
import type { Clock } from '../core/clock';
import { playAlong } from './at-the-table';
import { draftMove } from './draft-moves';

interface Surroundings {
  origin: string;
  token: string;
  player: PlayerRecord;
  time: Clock;
  deckIds(gameType: string, format: string): string[];
}

/** A made-up player at a keyboard of their own: they know and do only what a client could, and take their time. */
export function companion({ origin, token, player, time, deckIds }: Surroundings) {
  const socket: Socket = io(origin, { auth: { token }, forceNew: true });
  /** Of the lobby or the match that they are in. */
  let code = '';
  let stopThinking = () => {};
  let tableCode = '';
  let leaveTable = () => {};

  /** Does one thing at a time: what they were about to do before is forgotten. */
  function soon(act: () => void): void {
    stopThinking();
    stopThinking = time.after(randomInt(1200, 2800), act);
  }

  function inLobby(next: LobbyState): void {
    code = next.code;
    const own = next.players.find(({ id }) => id === player.id);
    if (!own || next.players.length < 2) return;
    const { gameType = 'DICE_THRONE', format = '', deckMode = 'select' } = next.settings;
    const { selectionMode, maxPlayers } = next.settings;
    const isHeroGame = gameType === 'DICE_THRONE';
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
      const isDraft = isHeroGame ? selectionMode === DraftMode.DRAFT : deckMode === 'bring3ban1';
      soon(() =>
        isDraft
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

  socket.on('lfg:invite_to', ({ lobbyCode }: { lobbyCode: string }) => soon(() => void sitDown(lobbyCode)));
  socket.on('lobby_state_update', inLobby);
  socket.on('draft:starting', ({ lobbyCode }) => socket.emit('draft:join', { lobbyCode }));
  socket.on('draft_state_update', inDraft);
  socket.on('matchmaking:pending', ({ matchId }: ProposedMatch) =>
    soon(() => socket.emit('matchmaking:accept', { matchId })),
  );
  socket.on('game:ready', ({ roomCode }) => {
    // It comes once more to whoever asks for a draft that is over.
    if (roomCode === tableCode) return;
    tableCode = roomCode;
    leaveTable();
    leaveTable = playAlong({ id: player.id, origin, token, time }, roomCode);
  });
  socket.on('matchmaking:matched', ({ lobbyCode }) => {
    code = lobbyCode;
    soon(() => socket.emit('draft:start', { lobbyCode }));
  });

  return {
    player,
    sitDown,
    /** Looks for a match like somebody else's. */
    search({ gameType, format, queueType, selectionMode, deckMode }: MatchmakingJoin): void {
      const { collection } = player;
      const shelf = collection.length > 0 ? collection : HERO_ROSTER.map(({ slug }) => slug);
      const needed = deckMode ? Math.max(1, DECKS_TO_BRING[deckMode].min) : 0;
      void socket.emitWithAck('matchmaking:join', {
        gameType,
        format,
        queueType,
        selectionMode,
        roster: selectionMode === DraftMode.RANDOM ? [] : shuffled(shelf).slice(0, BRING_COUNT),
        ...(deckMode && { deckMode, deckIds: deckIds(gameType, format).slice(0, needed) }),
        confirmMatch: true,
      });
    },
    stopSearching: () => void socket.emit('matchmaking:leave'),
    leave() {
      leaveTable();
      socket.disconnect();
    },
  };
}
