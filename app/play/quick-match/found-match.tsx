import { useEffect } from 'react';
import { useNavigate } from 'react-router';
import { matchDestination } from './match-destination';
import { useMatchmakingStore } from './matchmaking-store';

/** So long the match that was found is shown before the way leads on. */
const TO_MATCH_MS = 2000;

/** Brings the player to a match that both have accepted, from wherever they have gone meanwhile. */
export function FoundMatch(): null {
  const navigate = useNavigate();
  const match = useMatchmakingStore(({ matchResult, isFollowed }) => (isFollowed ? null : matchResult));
  const gameType = useMatchmakingStore((store) => store.gameType);

  useEffect(() => {
    if (!match) return;
    const { lobbyCode, deckMode, resolvedSelectionMode } = match;
    const destination = matchDestination(gameType, lobbyCode, deckMode, resolvedSelectionMode);
    const timer = setTimeout(() => {
      useMatchmakingStore.getState().followMatch();
      void navigate(destination);
    }, TO_MATCH_MS);
    return () => clearTimeout(timer);
  }, [match, gameType, navigate]);
  return null;
}
