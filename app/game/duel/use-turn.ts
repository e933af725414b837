/*
 * Tells from the game store whether it is the player's turn, with a label such as "Ann's turn"; an
 * active player who can't be found is called "Unknown".
 */
import { useGameStore } from '../session/game-store';

export function useTurn(): { isMine: boolean; label: string } {
  const isMine = useGameStore((store) => store.isMyTurn());
  const active = useGameStore((store) => store.getActivePlayer()?.displayName ?? 'Unknown');
  return { isMine, label: isMine ? 'Your turn' : `${active}'s turn` };
}
