import { useState } from 'react';
import { useSpoken } from '../../core/dom/use-spoken';
import { isBeforeMatch } from '../pregame/pregame-overlay';
import { useGameStore } from '../session/game-store';
import { useRollOffOutcome } from './use-rolloff-outcome';

/** Whether to show who goes first: until that is settled or the player closes it, and whenever they ask. */
export function useRollOffBanner() {
  const outcome = useRollOffOutcome();
  const hasBegun = useGameStore(({ gameState }) => gameState !== null && !isBeforeMatch(gameState));
  // The banner closes with the result.
  useSpoken(outcome && hasBegun ? `Who goes first is settled. ${outcome.detail}` : '');
  const [wish, setWish] = useState<'open' | 'closed' | null>(null);
  return {
    isShown: wish ? wish === 'open' : !outcome,
    open: () => setWish('open'),
    close: () => setWish('closed'),
  };
}
