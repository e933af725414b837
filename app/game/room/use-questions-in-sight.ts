import { useEffect } from 'react';
import type { DamageProposal } from '#shared/api/game-events';
import { useDeclaredResult } from '../hud/use-declared-result';
import { useGameStore } from '../session/game-store';
import { useTableStore } from './table-store';

/** The damage proposal that this player has to answer, or null. */
export function useAttack(): DamageProposal | null {
  const myPlayerId = useGameStore((store) => store.myPlayerId);
  return useTableStore(({ proposal }) => (proposal?.defenderId === myPlayerId ? proposal : null));
}

/** Leaves full screen when the player is asked something, because the question would be hidden. */
export function useQuestionsInSight(): void {
  const isAttacked = useAttack() !== null;
  const declared = useDeclaredResult();
  const isDeclared = declared !== null && !declared.isOurs;
  const isAsked = useGameStore(
    ({ eliminationPending, gameState }) => eliminationPending !== null || (gameState?.isFinished ?? false),
  );
  useEffect(() => {
    if ((isAttacked || isDeclared || isAsked) && document.fullscreenElement) void document.exitFullscreen();
  }, [isAttacked, isDeclared, isAsked]);
}
