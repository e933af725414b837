import type { GameState } from '#shared/api/game-state';
import { areOnOneSide } from '#shared/games/sides';

/** "neutral" for whoever only watched, and for everybody when no result was recorded. */
export type Outcome = 'won' | 'lost' | 'neutral';

/** How a finished match ended for the player, and the line that says who won it. */
export function outcomeFor(
  { winnerId, players }: Pick<GameState, 'winnerId' | 'players'>,
  playerId: string | null,
): { outcome: Outcome; line: string | null } {
  if (!winnerId) return { outcome: 'neutral', line: null };
  const me = players.find(({ id }) => id === playerId);
  const winner = players.find(({ id }) => id === winnerId);
  if (me && winner && areOnOneSide(me, winner)) return { outcome: 'won', line: 'You won the match!' };
  return { outcome: me ? 'lost' : 'neutral', line: `${winner?.displayName ?? 'Unknown'} wins!` };
}
