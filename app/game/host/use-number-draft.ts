import { useState } from 'react';
import type { GameState } from '#shared/api/game-state';
import { useGameStore } from '../session/game-store';

interface Draft {
  text: string;
  during: GameState | null;
}

/**
 * The text of a number field. What the user types is dropped as soon as a new game state arrives, which may have
 * changed the number.
 */
export function useNumberDraft(current: number): [text: string, type: (text: string) => void] {
  const gameState = useGameStore((store) => store.gameState);
  const [draft, setDraft] = useState<Draft | null>(null);
  const text = draft?.during === gameState ? draft.text : String(current);
  return [text, (typed) => setDraft({ text: typed, during: gameState })];
}
