import type {
  EliminationPending,
  GameChatMessage,
  GameLogEvent,
  PingNotice,
  ReplayMarker,
  ResultDeclaration,
} from '#shared/api/game-events';
import type { GameState, GameTrackers, RolloffState } from '#shared/api/game-state';

/** A countdown that one player starts to hurry another. */
export interface TimerState {
  active: true;
  startedBy: string;
  targetId: string;
  /** Milliseconds since the epoch. */
  endsAt: number;
}

interface RematchStatus {
  /** Ids of the players who want a rematch. */
  accepted: string[];
  /** Number of players who have to accept. */
  total: number;
  ready: boolean;
  newRoomCode?: string;
}

/** The state of the room: the game itself, and everything else that happens in it. */
export interface GameRoomState {
  gameState: GameState | null;
  myPlayerId: string | null;
  isConnected: boolean;
  /** Shown instead of the table. */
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
