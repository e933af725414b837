import type { GameState } from '#shared/api/game-state';
import { areOnOneSide } from '#shared/games/sides';
import type { GameRoomState } from '../session/game-room-state';

/** "neutral" is for spectators, and for all players if no result was recorded. */
export type Outcome = 'won' | 'lost' | 'neutral';

/** The result from the player's point of view, and a line that names the winner or the reason why there is none. */
export function outcomeFor(
  match: Pick<GameState, 'winnerId' | 'players' | 'resultStatus'>,
  playerId: string | null,
  reason: GameRoomState['resultUnconfirmedReason'] = null,
): { outcome: Outcome; line: string } {
  const { winnerId, players, resultStatus } = match;
  if (!winnerId) {
    const line = resultStatus === 'unconfirmed' ? unconfirmedLine(reason) : 'Nobody won this one.';
    return { outcome: 'neutral', line };
  }
  const me = players.find(({ id }) => id === playerId);
  const winner = players.find(({ id }) => id === winnerId);
  if (me && winner && areOnOneSide(me, winner)) return { outcome: 'won', line: 'You won the match!' };
  const winners = players.filter((player) => winner && areOnOneSide(player, winner));
  const names = winners.map(({ displayName }) => displayName).join(' and ') || 'Unknown';
  return { outcome: me ? 'lost' : 'neutral', line: `${names} ${winners.length > 1 ? 'win' : 'wins'}!` };
}

/** The reason why a match ended without a result. */
export const unconfirmedLine = (reason: GameRoomState['resultUnconfirmedReason']) =>
  reason === 'elimination_unconfirmed'
    ? 'Elimination was not confirmed in time — no result or stats recorded'
    : 'Result not confirmed — no stats recorded';
