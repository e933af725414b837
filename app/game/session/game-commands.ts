import type { ResultDeclaration, VisualEffect } from '#shared/api/game-events';
import type { DamageType } from '#shared/dice-throne/damage-types';
import type { TurnPhase } from '#shared/dice-throne/turn-phases';
import { clampTrackerValue } from '#shared/formats/tracker-values';
import { MINUTE_MS } from '#shared/lib/dates';
import { emitGame, type GameSeat } from './emit-game';
import type { GameRoomState } from './game-room-state';

/** How long a player waits between two timers against another. */
export const GAME_TIMER_COOLDOWN_MS = 5 * MINUTE_MS;

/** One command of a player or a host each. Nothing here changes the game: the service answers with its new state. */
export interface GameCommandActions {
  endTurn(): void;
  startTimer(): void;
  stopTimer(): void;
  sendPing(): void;
  confirmElimination(): void;
  /** The player goes on with 1 HP. */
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

type State = GameRoomState & { timerLastUsedAt: number };

export function gameCommands(set: (changes: Partial<State>) => void, get: () => State): GameCommandActions {
  /** Nothing can be said without a room and a player. */
  function asPlayer(say: (seat: GameSeat) => void): void {
    const { gameState, myPlayerId } = get();
    if (gameState && myPlayerId) say({ roomCode: gameState.roomCode, playerId: myPlayerId });
  }

  return {
    endTurn: () => asPlayer((me) => emitGame(me, 'game:end_turn')),
    startTimer: () =>
      asPlayer((me) => {
        const now = Date.now();
        if (now - get().timerLastUsedAt < GAME_TIMER_COOLDOWN_MS) return;
        set({ timerLastUsedAt: now });
        emitGame(me, 'game:start_timer');
      }),
    stopTimer: () => asPlayer((me) => emitGame(me, 'game:stop_timer')),
    sendPing: () => asPlayer((me) => emitGame(me, 'game:ping')),
    confirmElimination: () =>
      asPlayer((me) => {
        emitGame(me, 'game:confirm_elimination');
        set({ eliminationPending: null });
      }),
    cancelElimination: () =>
      asPlayer((me) => {
        emitGame(me, 'game:cancel_elimination');
        set({ eliminationPending: null });
      }),
    declareResult: (result) => asPlayer((me) => emitGame(me, 'game:declare_result', { result })),
    confirmResult: (accepted) =>
      asPlayer((me) => {
        emitGame(me, 'game:confirm_result', { accepted });
        set({ resultDeclaration: null });
      }),
    requestRematch: () => asPlayer((me) => emitGame(me, 'game:request_rematch')),
    setTracker: (targetId, tracker, given) =>
      asPlayer((me) => {
        const value = clampTrackerValue(given);
        const { trackers } = get();
        // Shown at once; the service's own values replace it.
        set({ trackers: { ...trackers, [targetId]: { ...trackers[targetId], [tracker]: value } } });
        emitGame(me, 'game:tracker_set', { targetId, tracker, value });
      }),
    startRolloff: (method) => asPlayer((me) => emitGame(me, 'game:rolloff_start', { method })),
    submitRolloff: (value) =>
      asPlayer((me) => emitGame(me, 'game:rolloff_submit', value === undefined ? {} : { value })),
    pregameReady: (cameraAreas) =>
      asPlayer((me) => {
        set({ pregameChecklistError: null });
        emitGame(me, 'game:pregame_ready', { cameraAreas });
      }),
    pregameBegin: () => asPlayer((me) => emitGame(me, 'game:pregame_begin')),
    useAbility: (abilityId, abilityName, abilityType, damage, damageType) =>
      asPlayer((me) =>
        emitGame(me, 'game:activate_ability', { abilityId, abilityName, abilityType, damage, damageType }),
      ),
    shareCardLink: (imageUrl, title, subtitle) =>
      asPlayer((me) => emitGame(me, 'game:share_card_link', { imageUrl, title, subtitle })),
    hostSetPhase: (phase) => asPlayer((me) => emitGame(me, 'game:host_set_phase', { phase })),
    hostSetHealth: (targetId, health) =>
      asPlayer((me) => emitGame(me, 'game:host_set_health', { targetId, health })),
    hostSetCp: (targetId, cp) => asPlayer((me) => emitGame(me, 'game:host_set_cp', { targetId, cp })),
    hostSetTurn: (activePlayerIndex, turnNumber) =>
      asPlayer((me) => emitGame(me, 'game:host_set_turn', { activePlayerIndex, turnNumber })),
    hostUndoFinish: () => asPlayer((me) => emitGame(me, 'game:host_undo_finish')),
    hostRefreshLog: () => asPlayer((me) => emitGame(me, 'game:host_get_log')),
    markReplay: (label) => asPlayer((me) => emitGame(me, 'game:mark_replay', { label })),
    removeMarker: (markerId) => asPlayer((me) => emitGame(me, 'game:remove_marker', { markerId })),
    refreshMarkers: () => asPlayer((me) => emitGame(me, 'game:get_markers')),
    jumpToMarker: (markerId) => asPlayer((me) => emitGame(me, 'game:jump_to_marker', { markerId })),
    addAnnouncer: (announcerId) => asPlayer((me) => emitGame(me, 'game:add_announcer', { announcerId })),
    removeAnnouncer: (announcerId) =>
      asPlayer((me) => emitGame(me, 'game:remove_announcer', { announcerId })),
    triggerAnimation: (type, data) =>
      asPlayer((me) => emitGame(me, 'game:trigger_animation', { animation: { type, data } })),
    sendChat: (text) =>
      asPlayer((me) => {
        set({ chatError: null });
        emitGame(me, 'game:chat', { text });
      }),
  };
}
