import { useState } from 'react';
import { useGameStore } from '../session/game-store';

/** Whether to show who goes first: until that is settled or the player closes it, and whenever they ask. */
export function useRollOffBanner() {
  const isSettled = useGameStore(({ rolloff }) => (rolloff?.result ?? null) !== null);
  const [wish, setWish] = useState<'open' | 'closed' | null>(null);
  return {
    isShown: wish ? wish === 'open' : !isSettled,
    open: () => setWish('open'),
    close: () => setWish('closed'),
  };
}
