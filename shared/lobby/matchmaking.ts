/** A player's state in the quick-match queue. */
export const MatchmakingState = {
  IDLE: 'idle',
  SEARCHING: 'searching',
  MATCHED: 'matched',
  CANCELLED: 'cancelled',
} as const;

export type MatchmakingState = (typeof MatchmakingState)[keyof typeof MatchmakingState];
