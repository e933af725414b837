/*
 * Keeps the state of the room in step with the events of the service. `joinGame` registers the
 * handlers through `listen`, which joins the room once the socket is connected and again after a
 * reconnect, unless an error is set. The handlers then write what comes in to the store, while the
 * methods from `gameCommands` send in the other direction. `leaveGame` takes down the listeners,
 * the socket, the waiting effects and the room's fields.
 */
import { type GameChatMessage, GameServerEvents } from '#shared/api/game-events';
import type { GamePlayer } from '#shared/api/game-state';
import { LIVE_GAME_RECONNECT_MINUTES } from '#shared/api/live-game';
import { serviceNow } from '#shared/lib/now';
import { closeGameSocket, getConnectedGameSocket } from '../../core/realtime/game-socket';
import { handleEvents } from '../../core/realtime/handle-events';
import { handleAgeGateError } from '../../core/session/age-gate';
import { createPlayerStore } from '../../core/session/player-store';
import { askSafetyConsent } from '../../safety/consent/consent-store';
import { type GameCommandActions, gameCommands } from './game-commands';
import { type GameRoomState, NO_ROOM } from './game-room-state';
import { useVfxQueue } from './vfx-queue';

const GAME_PING_CLEAR_MS = 3000;

export interface GameStore extends GameRoomState, GameCommandActions {
  /** When this client last started a timer. Kept when leaving a room, so that rejoining doesn't skip the cooldown. */
  timerLastUsedAt: number;
  joinGame(roomCode: string, playerId: string): void;
  leaveGame(): void;
  /** Adds a chat line that only this client sees. */
  addSystemMessage(text: string, type?: string): void;
  isMyTurn(): boolean;
  isHost(): boolean;
  hasProductionAccess(): boolean;
  getMyPlayer(): GamePlayer | null;
  getActivePlayer(): GamePlayer | null;
}

/** The game room that the player is in, as last described by the service. */
export const useGameStore = createPlayerStore<GameStore>((set, get) => {
  // Removes the handlers of the current room. It does nothing before the first join and after
  // leaving, so it can be called at any time.
  let stopListening = () => {};

  const nameOf = (playerId: string) =>
    get().gameState?.players.find(({ id }) => id === playerId)?.displayName ?? 'Opponent';

  // Appends in order of arrival, without sorting by `timestamp`. A line without an id can't be
  // compared and is added each time.
  function addLine(line: GameChatMessage): void {
    const { chatMessages } = get();
    // After a reconnect the service sends the whole chat again.
    if (!line.id || !chatMessages.some(({ id }) => id === line.id))
      set({ chatMessages: [...chatMessages, line] });
  }

  function listen(roomCode: string, playerId: string): void {
    const socket = getConnectedGameSocket();
    const join = () => {
      set({ isConnected: true });
      // Emitted directly, because `sendCommand` refuses to send as long as there is no
      // `gameState`.
      socket.emit('game:join', { roomCode, playerId });
    };
    const say = (text: string) => get().addSystemMessage(text);
    stopListening = handleEvents(
      socket,
      {
        // After an error, don't rejoin on a reconnect: the player may have continued the match in another window.
        connect() {
          if (!get().error) join();
        },
        disconnect: () => set({ isConnected: false }),
        'game:state'(gameState) {
          const { trackers, rolloff, pregame, resultStatus } = gameState;
          // A missing `trackers` or `rolloff` keeps the old value, whereas `{}` and null replace
          // it. `resultUnconfirmed` is set anew by each state, so one without a status makes it
          // false. A state without `pregame` counts as past the setup and clears the checklist
          // error.
          set({
            gameState,
            resultUnconfirmed: resultStatus === 'unconfirmed',
            ...(pregame?.phase !== 'setup' && { pregameChecklistError: null }),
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
          // Read before the rolloff is replaced: only `method` is taken from the event, so this
          // setting has to be carried over from the tied round.
          const winnerChooses = get().rolloff?.winnerChooses ?? false;
          set({ rolloff: { method, winnerChooses, submissions: [], result: null } });
        },
        'game:finished'({ winnerId = null, resultStatus }) {
          const { gameState } = get();
          // Without a state there is nothing to mark as finished. A status other than
          // 'unconfirmed' leaves the flag as it is.
          set({
            ...(gameState && { gameState: { ...gameState, isFinished: true, winnerId } }),
            ...(resultStatus === 'unconfirmed' && { resultUnconfirmed: true }),
          });
        },
        'game:error'({ code, message }) {
          // Returns early to keep `error` untouched, since that would hide the table and stop the
          // rejoining after a reconnect.
          if (code === 'pregame_camera_checklist') return set({ pregameChecklistError: message });
          set({ error: handleAgeGateError({ code })?.message ?? message });
          if (code === 'CAPTURE_CONSENT_REQUIRED') {
            // Joining again clears `error` and replaces these handlers. If the player declines,
            // the error stays.
            void askSafetyConsent().then((agreed) => {
              // If the player has left the room meanwhile, `error` has been cleared.
              if (agreed && get().error === message) get().joinGame(roomCode, playerId);
            });
          }
        },
        'game:event_log': ({ events }) => set({ eventLog: events }),
        'game:replay_markers': ({ markers }) => set({ replayMarkers: markers }),
        'game:animation': (effect) => useVfxQueue.getState().enqueue(effect),
        'game:chat': addLine,
        'game:chat_error': ({ error }) => set({ chatError: error || 'Message not sent.' }),
        'game:timer_started': (timer) => set({ timerState: { active: true, ...timer } }),
        'game:timer_expired': () => set({ timerState: null }),
        'game:timer_cancelled': () => set({ timerState: null }),
        'game:ping'(ping) {
          set({ incomingPing: ping });
          setTimeout(() => {
            // The timeouts aren't cancelled, so each removes only its own ping. With pings at 0
            // and 2000 ms, the timeout at 3000 leaves the second one alone, and the one at 5000
            // removes it.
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
    // A socket that is already connected doesn't fire `connect` for this handler, so the join
    // happens here. Otherwise `connect` does it later.
    if (socket.connected) join();
  }

  return {
    ...NO_ROOM,
    timerLastUsedAt: 0,
    ...gameCommands(set, get),

    joinGame(roomCode, playerId) {
      // Has to come before `listen`, which overwrites `stopListening`: the old handlers could then
      // no longer be removed and would run beside the new ones.
      stopListening();
      // `error` must be null before the socket connects, or `connect` wouldn't join. The other
      // fields keep their values until events replace them.
      set({ myPlayerId: playerId, error: null });
      listen(roomCode, playerId);
    },

    leaveGame() {
      // The handlers go first, so that closing the socket can't write to the store any more.
      stopListening();
      stopListening = () => {};
      closeGameSocket();
      useVfxQueue.getState().clear();
      set(NO_ROOM);
    },

    addSystemMessage(text, type = 'system') {
      const timestamp = serviceNow();
      // The random part keeps apart two lines of the same millisecond, the second of which
      // `addLine` would otherwise drop as a repetition.
      const id = `sys_${timestamp}_${Math.random().toString(36).slice(2, 6)}`;
      addLine({ id, senderId: 'system', senderName: 'System', text, timestamp, type });
    },

    isMyTurn: () => get().myPlayerId !== null && get().getActivePlayer()?.id === get().myPlayerId,
    isHost: () => get().myPlayerId !== null && get().gameState?.hostId === get().myPlayerId,
    // Before the first state this is false for everyone, as host and announcers are both read from
    // it.
    hasProductionAccess() {
      const { gameState, myPlayerId, isHost } = get();
      return isHost() || (myPlayerId !== null && (gameState?.announcerIds.includes(myPlayerId) ?? false));
    },
    getMyPlayer: () => get().gameState?.players.find(({ id }) => id === get().myPlayerId) ?? null,
    getActivePlayer() {
      const { gameState } = get();
      // The index counts from 0: with ada and bea seated, 1 means bea. An index outside the list
      // gives null, as does a missing state.
      return gameState?.players[gameState.activePlayerIndex] ?? null;
    },
  };
});
