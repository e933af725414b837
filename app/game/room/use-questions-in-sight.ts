import { useEffect } from 'react';
import { useDeclaredResult } from '../hud/use-declared-result';
import { useGameStore } from '../session/game-store';
import { useTableStore } from './table-store';

/** A picture that fills the screen gives way to what the player is asked, which it would hide. */
export function useQuestionsInSight(): void {
  const myPlayerId = useGameStore((store) => store.myPlayerId);
  const isAttacked = useTableStore(({ proposal }) => proposal !== null && proposal.defenderId === myPlayerId);
  const declared = useDeclaredResult();
  const isDeclared = declared !== null && !declared.isOurs;
  const isAsked = useGameStore(
    ({ eliminationPending, gameState }) => eliminationPending !== null || (gameState?.isFinished ?? false),
  );
  useEffect(() => {
    if ((isAttacked || isDeclared || isAsked) && document.fullscreenElement) void document.exitFullscreen();
  }, [isAttacked, isDeclared, isAsked]);
}
