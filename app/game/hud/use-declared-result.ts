import type { ResultDeclaration } from '#shared/api/game-events';
import type { GamePlayer } from '#shared/api/game-state';
import { areOnOneSide } from '#shared/games/sides';
import { useGameStore } from '../session/game-store';

export interface DeclaredResult extends ResultDeclaration {
  declarer: GamePlayer | undefined;
  isMine: boolean;
  /** Whether the player or one of their team mates declared it. */
  isOurs: boolean;
}

/** The declared result that the other side hasn't confirmed yet, or null. */
export function useDeclaredResult(): DeclaredResult | null {
  const declaration = useGameStore((store) => store.resultDeclaration);
  const me = useGameStore((store) => store.getMyPlayer());
  const players = useGameStore(({ gameState }) => gameState?.players);
  if (!declaration) return null;
  const declarer = players?.find(({ id }) => id === declaration.declaredBy);
  return {
    ...declaration,
    declarer,
    isMine: declaration.declaredBy === me?.id,
    isOurs: me !== null && declarer !== undefined && areOnOneSide(me, declarer),
  };
}
