import { type GameChatMessage, GameServerEvents } from '#shared/api/game-events';
import { type GamePlayer, GameState } from '#shared/api/game-state';
import { LIVE_GAME_RECONNECT_MINUTES } from '#shared/api/live-game';
import { GAME_CHAT_LINES_KEPT } from '#shared/chat/message-limits';
import { serviceNow } from '#shared/lib/now';
import { read } from '#shared/lib/reading';
import { storedJson } from '#shared/ui/device/stored-value';
import { inBatches } from '../../core/async/in-batches';
import { closeGameSocket, getConnectedGameSocket } from '../../core/realtime/game-socket';
import { handleEvents } from '../../core/realtime/handle-events';
import { handleAgeGateError } from '../../core/session/age-gate';
import { createPlayerStore } from '../../core/session/player-store';
import { showSafetyConsent } from '../../safety/consent/consent-store';
import { type GameCommandActions, gameCommands } from './game-commands';
import { type GameRoomState, NO_ROOM } from './game-room-state';
import { useVfxQueue } from './vfx-queue';

const GAME_PING_CLEAR_MS = 3000;

/** Lines that come faster are drawn together. */
const CHAT_DRAWN_EVERY_MS = 100;

const storedLastMatch = storedJson('player', 'qlmr.last-match', (found) => {
  const { success, output } = read(GameState, found);
  return success ? output : null;
});

export interface GameStore extends GameRoomState, GameCommandActions {
  /** Of this client's last start; leaving a room doesn't shorten the wait. */
  timerLastUsedAt: number;
  /** The last one that was finished in a room that the player has left, to go through it once more. */
  lastMatch: GameState | null;
  joinGame(roomCode: string, playerId: string): void;
  leaveGame(): void;
  /** A line that only this client sees. */
  addSystemMessage(text: string, type?: string): void;
  isMyTurn(): boolean;
  isHost(): boolean;
  hasProductionAccess(): boolean;
  getMyPlayer(): GamePlayer | null;
  getActivePlayer(): GamePlayer | null;
}

/** The game room that the player is in, as the service last described it. */
export const useGameStore = createPlayerStore<GameStore>((set, get) => {
  let stopListening = () => {};

  const nameOf = (playerId: string) =>
    get().gameState?.players.find(({ id }) => id === playerId)?.displayName ?? 'Opponent';

  const lines = inBatches<GameChatMessage>(CHAT_DRAWN_EVERY_MS, (said) => {
    // Whoever comes back is told all of it again.
    const known = new Map([...get().chatMessages, ...said].map((line) => [line.id, line]));
    set({ chatMessages: [...known.values()].slice(-GAME_CHAT_LINES_KEPT) });
  });

  function listen(roomCode: string, playerId: string): void {
    const socket = getConnectedGameSocket();
    const join = () => {
      // What still waits for an answer is told again; the rest was settled while nobody was listening.
      set({ isConnected: true, timerState: null, eliminationPending: null, resultDeclaration: null });
      socket.emit('game:join', { roomCode, playerId });
    };
    const say = (text: string) => get().addSystemMessage(text);
    stopListening = handleEvents(
      socket,
      {
        connect: join,
        disconnect: () => set({ isConnected: false }),
        'game:state'(gameState) {
          const { players, trackers, rolloff, pregame, resultStatus, isFinished } = gameState;
          const askedId = get().eliminationPending?.eliminatedId;
          set({
            gameState,
            // Where a team plays on without them, nobody else hears the answer.
            ...(players.some(({ id, isEliminated }) => isEliminated && id === askedId) && {
              eliminationPending: null,
            }),
            resultUnconfirmed: resultStatus === 'unconfirmed',
            ...(pregame?.phase !== 'setup' && { pregameChecklistError: null }),
            // A host may have taken the end back.
            ...(!isFinished && { resultUnconfirmedReason: null, rematchStatus: null }),
            ...(trackers && { trackers }),
            ...(rolloff !== undefined && { rolloff }),
          });
        },
        'game:trackers': ({ trackers }) => set({ trackers }),
        'game:rolloff_started': (started) => set({ rolloff: { ...started, submissions: [], result: null } }),
        'game:rolloff_result': ({ winnerId, ...rolloff }) =>
          set({
            rolloff: { ...rolloff, submissions: get().rolloff?.submissions ?? [], result: { winnerId } },
          }),
        'game:rolloff_tie'({ method }) {
          const winnerChooses = get().rolloff?.winnerChooses ?? false;
          set({ rolloff: { method, winnerChooses, submissions: [], result: null } });
        },
        'game:finished'({ winnerId = null, resultStatus }) {
          const { gameState } = get();
          set({
            ...(gameState && { gameState: { ...gameState, isFinished: true, winnerId } }),
            ...(resultStatus === 'unconfirmed' && { resultUnconfirmed: true }),
            // Nobody is asked any more how it went, or to hurry.
            resultDeclaration: null,
            eliminationPending: null,
            timerState: null,
          });
        },
        'game:error'({ code, message }) {
          if (code === 'pregame_camera_checklist') return set({ pregameChecklistError: message });
          set({ error: handleAgeGateError({ code })?.message ?? message });
          if (code === 'CAPTURE_CONSENT_REQUIRED') showSafetyConsent();
        },
        'game:event_log': ({ events }) => set({ eventLog: events }),
        'game:replay_markers': ({ markers }) => set({ replayMarkers: markers }),
        'game:animation': (effect) => useVfxQueue.getState().enqueue(effect),
        'game:chat': lines.add,
        'game:chat_error': ({ error }) => set({ chatError: error || 'Message not sent.' }),
        'game:timer_started': (timer) => set({ timerState: { active: true, ...timer } }),
        'game:timer_expired': () => set({ timerState: null }),
        'game:timer_cancelled': () => set({ timerState: null }),
        'game:ping'(ping) {
          set({ incomingPing: ping });
          setTimeout(() => {
            if (get().incomingPing?.timestamp === ping.timestamp) set({ incomingPing: null });
          }, GAME_PING_CLEAR_MS);
        },
        'game:elimination_pending': (eliminationPending) => set({ eliminationPending }),
        'game:elimination_cancelled': () => set({ eliminationPending: null }),
        'game:result_declared': (resultDeclaration) => set({ resultDeclaration }),
        'game:result_rejected': () => set({ resultDeclaration: null }),
        'game:result_unconfirmed': (given) =>
          set({
            resultUnconfirmed: true,
            resultUnconfirmedReason:
              given?.reason === 'elimination_unconfirmed' ? 'elimination_unconfirmed' : null,
            resultDeclaration: null,
            eliminationPending: null,
          }),
        'game:rematch_requested': (asked) => set({ rematchStatus: { ...asked, ready: false } }),
        'game:rematch_ready': ({ roomCode: newRoomCode }) =>
          set(({ rematchStatus }) => ({
            rematchStatus: rematchStatus && { ...rematchStatus, ready: true, newRoomCode },
          })),
        'game:player_disconnected'({ playerId: id }) {
          if (id !== get().myPlayerId) say(`${nameOf(id)} disconnected`);
        },
        'game:disconnect_timer': ({ playerName }) =>
          say(`${playerName} has ${LIVE_GAME_RECONNECT_MINUTES} minutes to reconnect or will forfeit`),
        'game:disconnect_forfeit': ({ forfeitedName }) =>
          say(`${forfeitedName} forfeited due to disconnect timeout`),
        'game:player_reconnected': ({ playerName }) => say(`${playerName} reconnected`),
      },
      GameServerEvents,
    );
    if (socket.connected) join();
  }

  return {
    ...NO_ROOM,
    timerLastUsedAt: 0,
    lastMatch: storedLastMatch.read(),
    ...gameCommands(set, get),

    joinGame(roomCode, playerId) {
      stopListening();
      set({ myPlayerId: playerId, error: null });
      listen(roomCode, playerId);
    },

    leaveGame() {
      stopListening();
      stopListening = () => {};
      closeGameSocket();
      lines.drop();
      useVfxQueue.getState().clear();
      const { gameState, trackers } = get();
      set(NO_ROOM);
      if (!gameState?.isFinished) return;
      const lastMatch = { ...gameState, trackers };
      set({ lastMatch });
      storedLastMatch.write(lastMatch);
    },

    addSystemMessage(text, type = 'system') {
      const timestamp = serviceNow();
      const id = `sys_${timestamp}_${Math.random().toString(36).slice(2, 6)}`;
      lines.add({ id, senderId: 'system', senderName: 'System', text, timestamp, type });
    },

    isMyTurn: () => get().myPlayerId !== null && get().getActivePlayer()?.id === get().myPlayerId,
    isHost: () => get().myPlayerId !== null && get().gameState?.hostId === get().myPlayerId,
    hasProductionAccess() {
      const { gameState, myPlayerId, isHost } = get();
      return isHost() || (myPlayerId !== null && (gameState?.announcerIds.includes(myPlayerId) ?? false));
    },
    getMyPlayer: () => get().gameState?.players.find(({ id }) => id === get().myPlayerId) ?? null,
    getActivePlayer() {
      const { gameState } = get();
      return gameState?.players[gameState.activePlayerIndex] ?? null;
    },
  };
});
