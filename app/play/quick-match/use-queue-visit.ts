import { useEffect } from 'react';
import { MatchmakingState } from '#shared/lobby/matchmaking';
import { useMatchmakingStore } from './matchmaking-store';

/** Begins without what came of an earlier search, and leaves the queue with the page. */
export function useQueueVisit(): void {
  useEffect(() => {
    const { matchResult, isFollowed, reset } = useMatchmakingStore.getState();
    if (!matchResult || isFollowed) reset();
    return () => {
      const { status, leaveQueue } = useMatchmakingStore.getState();
      if (status === MatchmakingState.SEARCHING) leaveQueue();
    };
  }, []);
}
