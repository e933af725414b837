/*
 * Turns the calls of players and hosts into commands for the room. They are sent through
 * `sendCommand`, which reads the room code and the player's id from the store at the moment of the
 * call, so that callers pass only the details. A few methods also change local fields, but only
 * once `sendCommand` has returned true; the others leave the store alone until an event of the
 * service changes it. The store spreads the returned object into itself and shares its `set` and
 * `get` with it.
 */
import type { ResultDeclaration, VisualEffect } from '#shared/api/game-events';
import type { DamageType } from '#shared/dice-throne/damage-types';
import type { TurnPhase } from '#shared/dice-throne/turn-phases';
import { clampTrackerValue } from '#shared/formats/tracker-values';
import { MINUTE_MS } from '#shared/lib/dates';
import { deviceNow } from '#shared/lib/now';
import { type DetailsOf, emitGame, type SeatCommand } from './emit-game';
import type { GameRoomState } from './game-room-state';

/** The minimum time between two timers that the same player starts. */
export const GAME_TIMER_COOLDOWN_MS = 5 * MINUTE_MS;

/** Commands of players and hosts. They don't change the game state locally: the service answers with the new one. */
export interface GameCommandActions {
  /** Returns false if no room has been joined. */
  sendCommand<Command extends SeatCommand>(command: Command, ...details: DetailsOf<Command>): boolean;
  endTurn(): void;
  startTimer(): void;
  stopTimer(): void;
  sendPing(): void;
  confirmElimination(): void;
  /** The player stays in the match with 1 HP. */
  cancelElimination(): void;
  declareResult(result: ResultDeclaration['result']): void;
  confirmResult(accepted: boolean): void;
  requestRematch(): void;
  setTracker(targetId: string, tracker: string, value: number): void;
  startRolloff(method: string): void;
  submitRolloff(value?: string): void;
  pregameReady(cameraAreas: string[]): void;
  pregameBegin(): void;
  useAbility(
    abilityId: string,
    abilityName: string,
    abilityType: string,
    damage: number,
    damageType: DamageType,
  ): void;
  shareCardLink(imageUrl: string, title: string, subtitle: string): void;
  hostSetPhase(phase: TurnPhase): void;
  hostSetHealth(targetId: string, health: number): void;
  hostSetCp(targetId: string, cp: number): void;
  hostSetTurn(activePlayerIndex: number, turnNumber: number): void;
  hostUndoFinish(): void;
  hostRefreshLog(): void;
  markReplay(label: string): void;
  removeMarker(markerId: string): void;
  refreshMarkers(): void;
  jumpToMarker(markerId: string): void;
  addAnnouncer(announcerId: string): void;
  removeAnnouncer(announcerId: string): void;
  triggerAnimation(type: string, data: VisualEffect['data']): void;
  sendChat(text: string): void;
}

/**
 * The fields that the commands read or write. `game-store.ts` imports this module, so taking
 * `GameStore` from there would make the two depend on each other.
 */
type State = GameRoomState & { timerLastUsedAt: number };

export function gameCommands(set: (changes: Partial<State>) => void, get: () => State): GameCommandActions {
  const sendCommand: GameCommandActions['sendCommand'] = (command, ...details) => {
    // Both are needed. In a fresh store `joinGame` sets `myPlayerId` at once, but `gameState`
    // stays null until the first 'game:state', so a command given in between is dropped, not kept
    // for later.
    const { gameState, myPlayerId } = get();
    if (!gameState || !myPlayerId) return false;
    emitGame({ roomCode: gameState.roomCode, playerId: myPlayerId }, command, ...details);
    // Means that the command was handed to the socket, not that the service has accepted it.
    return true;
  };

  return {
    sendCommand,
    // The interface declares `void` here, so callers who must know whether anything was sent have
    // to use `sendCommand` itself.
    endTurn: () => sendCommand('game:end_turn'),
    startTimer() {
      const now = deviceNow();
      // After a start at minute 10, calls are ignored without notice until minute 15, which passes
      // again because the comparison is strict.
      if (now - get().timerLastUsedAt < GAME_TIMER_COOLDOWN_MS) return;
      // The time is noted only if the command went out, so that a try without a room doesn't use
      // up the cooldown.
      if (sendCommand('game:start_timer')) set({ timerLastUsedAt: now });
    },
    stopTimer: () => sendCommand('game:stop_timer'),
    sendPing: () => sendCommand('game:ping'),
    confirmElimination() {
      // The prompt closes without waiting for the service. If nothing could be sent, it stays
      // open.
      if (sendCommand('game:confirm_elimination')) set({ eliminationPending: null });
    },
    cancelElimination() {
      if (sendCommand('game:cancel_elimination')) set({ eliminationPending: null });
    },
    declareResult: (result) => sendCommand('game:declare_result', { result }),
    confirmResult(accepted) {
      if (sendCommand('game:confirm_result', { accepted })) set({ resultDeclaration: null });
    },
    requestRematch: () => sendCommand('game:request_rematch'),
    setTracker(targetId, tracker, given) {
      // Clamped before it is sent and stored, so that both sides get the same number: 1234567.9
      // becomes 999,999.
      const value = clampTrackerValue(given);
      if (!sendCommand('game:tracker_set', { targetId, tracker, value })) return;
      // The spreads keep the other players and the other trackers. With `{ ada: { life: 7 } }`,
      // setting the life of bea to 5 gives `{ ada: { life: 7 }, bea: { life: 5 } }`; a player
      // without an entry yet simply gets one.
      const { trackers } = get();
      // Updated optimistically; the service's values replace it.
      set({ trackers: { ...trackers, [targetId]: { ...trackers[targetId], [tracker]: value } } });
    },
    startRolloff: (method) => sendCommand('game:rolloff_start', { method }),
    // Without a value the field is left out altogether. An empty string is still sent as a value.
    submitRolloff: (value) => sendCommand('game:rolloff_submit', value === undefined ? {} : { value }),
    pregameReady(cameraAreas) {
      if (sendCommand('game:pregame_ready', { cameraAreas })) set({ pregameChecklistError: null });
    },
    pregameBegin: () => sendCommand('game:pregame_begin'),
    useAbility: (abilityId, abilityName, abilityType, damage, damageType) =>
      sendCommand('game:activate_ability', { abilityId, abilityName, abilityType, damage, damageType }),
    shareCardLink: (imageUrl, title, subtitle) =>
      sendCommand('game:share_card_link', { imageUrl, title, subtitle }),
    hostSetPhase: (phase) => sendCommand('game:host_set_phase', { phase }),
    hostSetHealth: (targetId, health) => sendCommand('game:host_set_health', { targetId, health }),
    hostSetCp: (targetId, cp) => sendCommand('game:host_set_cp', { targetId, cp }),
    hostSetTurn: (activePlayerIndex, turnNumber) =>
      sendCommand('game:host_set_turn', { activePlayerIndex, turnNumber }),
    hostUndoFinish: () => sendCommand('game:host_undo_finish'),
    hostRefreshLog: () => sendCommand('game:host_get_log'),
    markReplay: (label) => sendCommand('game:mark_replay', { label }),
    removeMarker: (markerId) => sendCommand('game:remove_marker', { markerId }),
    refreshMarkers: () => sendCommand('game:get_markers'),
    jumpToMarker: (markerId) => sendCommand('game:jump_to_marker', { markerId }),
    addAnnouncer: (announcerId) => sendCommand('game:add_announcer', { announcerId }),
    removeAnnouncer: (announcerId) => sendCommand('game:remove_announcer', { announcerId }),
    triggerAnimation: (type, data) => sendCommand('game:trigger_animation', { animation: { type, data } }),
    sendChat(text) {
      // Only the old error goes away here. The text itself reaches `chatMessages` when it comes in
      // as 'game:chat'.
      if (sendCommand('game:chat', { text })) set({ chatError: null });
    },
  };
}
