import { useEffect } from 'react';
import { useNavigate } from 'react-router';
import { matchDestination } from './match-destination';
import { useMatchmakingStore } from './matchmaking-store';

/** So long the match that was found is shown before the way leads on. */
const TO_MATCH_MS = 2000;

/** Leaves the queue with the page, and follows a match that was found. */
export function useFoundMatch(): void {
  const navigate = useNavigate();
  const matchResult = useMatchmakingStore((store) => store.matchResult);
  const gameType = useMatchmakingStore((store) => store.gameType);

  useEffect(() => {
    if (useMatchmakingStore.getState().status !== 'idle') useMatchmakingStore.getState().reset();
    return () => {
      const { status, leaveQueue } = useMatchmakingStore.getState();
      if (status === 'searching') leaveQueue();
    };
  }, []);

  useEffect(() => {
    if (!matchResult) return;
    const { lobbyCode, deckMode, resolvedSelectionMode } = matchResult;
    const path = matchDestination(gameType, lobbyCode, deckMode, resolvedSelectionMode);
    const timer = setTimeout(() => navigate(path), TO_MATCH_MS);
    return () => clearTimeout(timer);
  }, [matchResult, gameType, navigate]);
}
