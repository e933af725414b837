import { useEffect } from 'react';
import { useGameStore } from '../session/game-store';
import { useTableStore } from './table-store';

/** A picture that fills the screen gives way to what the player is asked, which it would hide. */
export function useQuestionsInSight(): void {
  const myPlayerId = useGameStore((store) => store.myPlayerId);
  const isAttacked = useTableStore(({ proposal }) => proposal !== null && proposal.defenderId === myPlayerId);
  const isAsked = useGameStore(
    ({ eliminationPending, resultDeclaration, gameState }) =>
      eliminationPending !== null ||
      (resultDeclaration !== null && resultDeclaration.declaredBy !== myPlayerId) ||
      (gameState?.isFinished ?? false),
  );
  useEffect(() => {
    if ((isAttacked || isAsked) && document.fullscreenElement) void document.exitFullscreen();
  }, [isAttacked, isAsked]);
}
