import { useEffect, useState } from 'react';
import { useNavigate } from 'react-router';
import { MatchmakingState } from '#shared/lobby/matchmaking';
import { matchDestination } from './match-destination';
import { useMatchmakingStore } from './matchmaking-store';

/** How long a found match is shown before it opens. */
const TO_MATCH_MS = 2000;

/**
 * Resets the store when the page opens, leaves the queue when it is closed, and opens the match when one is found.
 * Returns false until the store is reset: before that, it may contain the previous match.
 */
export function useQueueVisit(): boolean {
  const [hasBegun, setBegun] = useState(false);
  useEffect(() => {
    setBegun(true);
    const { status, reset } = useMatchmakingStore.getState();
    if (status !== MatchmakingState.IDLE) reset();
    return () => {
      const { status, leaveQueue } = useMatchmakingStore.getState();
      if (status === MatchmakingState.SEARCHING) leaveQueue();
    };
  }, []);

  const navigate = useNavigate();
  const match = useMatchmakingStore((store) => store.matchResult);
  const gameType = useMatchmakingStore((store) => store.gameType);
  useEffect(() => {
    if (!match) return;
    const { lobbyCode, deckMode, resolvedSelectionMode } = match;
    const destination = matchDestination(gameType, lobbyCode, deckMode, resolvedSelectionMode);
    const timer = setTimeout(() => void navigate(destination), TO_MATCH_MS);
    return () => clearTimeout(timer);
  }, [match, gameType, navigate]);
  return hasBegun;
}
