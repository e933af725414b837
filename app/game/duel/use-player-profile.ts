import { useEffect, useEffectEvent } from 'react';
import { getPlayer } from '../../core/api/player-requests';
import { useAnswer } from '../../core/async/use-answer';
import { type PlayerProfile, playerProfile } from '../../core/profile/player-profile';
import { useGameStore } from '../session/game-store';

/** Another player's profile (e.g. their avatar); null until it is loaded. */
export function usePlayerProfile(id: string | undefined): PlayerProfile | null {
  const load = async () => playerProfile(await getPlayer(id ?? ''));
  const { answer, hasFailed, retry } = useAnswer(id ?? null, load);
  const gameState = useGameStore((store) => store.gameState);
  const retryFailed = useEffectEvent(() => {
    if (hasFailed) retry();
  });
  // biome-ignore lint/correctness/useExhaustiveDependencies: a failed request is retried with each new game state.
  useEffect(() => retryFailed(), [gameState]);
  return answer;
}
