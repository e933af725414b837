import { useState } from 'react';
import { useSpoken } from '../../core/dom/use-spoken';
import { isBeforeMatch } from '../pregame/pregame-overlay';
import { useGameStore } from '../session/game-store';
import { useRollOffOutcome } from './use-rolloff-outcome';

/** The banner is shown until the roll-off is settled or the player closes it, and whenever the player opens it. */
export function useRollOffBanner() {
  const outcome = useRollOffOutcome();
  const hasBegun = useGameStore(({ gameState }) => gameState !== null && !isBeforeMatch(gameState));
  // The banner disappears together with the result, so screen readers need it announced here.
  useSpoken(outcome && hasBegun ? `Who goes first is settled. ${outcome.detail}` : '');
  const [wish, setWish] = useState<'open' | 'closed' | null>(null);
  return {
    isShown: wish ? wish === 'open' : !outcome,
    open: () => setWish('open'),
    close: () => setWish('closed'),
  };
}
