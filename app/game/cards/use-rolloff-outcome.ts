/*
 * Words the result of the roll-off from the view of the local player, using the roll-off, the
 * players and the player's own id from the game store. It returns null as long as the roll-off has
 * no result.
 */
import { SETTLED_IN_DRAFT } from '#shared/formats/first-player';
import { useGameStore } from '../session/game-store';

interface RollOffOutcome {
  headline: string;
  /** What the winner gets to do. */
  detail: string;
}

/** The result of the roll-off; null until it is settled. */
export function useRollOffOutcome(): RollOffOutcome | null {
  const rolloff = useGameStore((store) => store.rolloff);
  const gameState = useGameStore((store) => store.gameState);
  const myPlayerId = useGameStore((store) => store.myPlayerId);
  if (!rolloff?.result) return null;
  const { winnerId } = rolloff.result;
  const isMe = winnerId === myPlayerId;
  // The name is undefined while there is no game state or the winner isn't among its players. The
  // texts below then use "They" or "Opponent".
  const winner = gameState?.players.find(({ id }) => id === winnerId)?.displayName;
  const who = isMe ? 'You' : (winner ?? 'They');
  // This case comes first, so `winnerChooses` has no influence on a result that was settled in the
  // draft.
  if (rolloff.method === SETTLED_IN_DRAFT) {
    return { headline: 'Settled in the Draft', detail: `${who} go first.` };
  }
  return {
    headline: isMe ? 'You Win the Roll-Off!' : `${winner ?? 'Opponent'} Wins the Roll-Off`,
    detail: `${who} ${rolloff.winnerChooses ? 'choose to play or draw first.' : 'go first.'}`,
  };
}
