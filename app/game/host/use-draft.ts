import { useState } from 'react';
import type { GameState } from '#shared/api/game-state';
import { useGameStore } from '../session/game-store';

interface Draft {
  text: string;
  during: GameState | null;
}

/** A number that is being typed, until something happens in the match: then the current one takes its place. */
export function useDraft(current: number): [text: string, type: (text: string) => void] {
  const gameState = useGameStore((store) => store.gameState);
  const [draft, setDraft] = useState<Draft | null>(null);
  const text = draft?.during === gameState ? draft.text : String(current);
  return [text, (typed) => setDraft({ text: typed, during: gameState })];
}
