import { useGameStore } from '../session/game-store';

/** Whose turn it is, and how the player reads it. */
export function useTurn(): { isMine: boolean; label: string } {
  const isMine = useGameStore((store) => store.isMyTurn());
  const active = useGameStore((store) => store.getActivePlayer()?.displayName ?? 'Unknown');
  return { isMine, label: isMine ? 'Your turn' : `${active}'s turn` };
}
