import type {
  EliminationPending,
  GameChatMessage,
  GameLogEvent,
  PingNotice,
  ReplayMarker,
  ResultDeclaration,
} from '#shared/api/game-events';
import type { GameState, GameTrackers, RolloffState } from '#shared/api/game-state';

/** A player has started it to make another one respond. */
export interface TimerState {
  active: true;
  startedBy: string;
  targetId: string;
  /** In milliseconds since the epoch. */
  endsAt: number;
}

interface RematchStatus {
  /** Who has asked for it. */
  accepted: string[];
  /** How many players it takes. */
  total: number;
  ready: boolean;
  newRoomCode?: string;
}

/** What is known of the room, and what goes on in it beside the game itself. */
export interface GameRoomState {
  gameState: GameState | null;
  myPlayerId: string | null;
  isConnected: boolean;
  /** Shown in place of the table. */
  error: string | null;
  eventLog: readonly GameLogEvent[];
  replayMarkers: readonly ReplayMarker[];
  /** Oldest first. */
  chatMessages: readonly GameChatMessage[];
  timerState: TimerState | null;
  incomingPing: PingNotice | null;
  eliminationPending: EliminationPending | null;
  resultDeclaration: ResultDeclaration | null;
  resultUnconfirmed: boolean;
  resultUnconfirmedReason: 'elimination_unconfirmed' | null;
  chatError: string | null;
  rematchStatus: RematchStatus | null;
  trackers: GameTrackers;
  rolloff: RolloffState | null;
  pregameChecklistError: string | null;
}

export const NO_ROOM: Readonly<GameRoomState> = {
  gameState: null,
  myPlayerId: null,
  isConnected: false,
  error: null,
  eventLog: [],
  replayMarkers: [],
  chatMessages: [],
  timerState: null,
  incomingPing: null,
  eliminationPending: null,
  resultDeclaration: null,
  resultUnconfirmed: false,
  resultUnconfirmedReason: null,
  chatError: null,
  rematchStatus: null,
  trackers: {},
  rolloff: null,
  pregameChecklistError: null,
};
