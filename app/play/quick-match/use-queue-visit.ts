import { useEffect, useState } from 'react';
import { useNavigate } from 'react-router';
import { MatchmakingState } from '#shared/lobby/matchmaking';
import { matchDestination } from './match-destination';
import { useMatchmakingStore } from './matchmaking-store';

/** So long the match that was found is shown before the way leads on. */
const TO_MATCH_MS = 2000;

/**
 * Begins without what came of an earlier search, leaves the queue with the page, and leads on to the match. Answers
 * whether it has begun: until then the store still holds the earlier match.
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
