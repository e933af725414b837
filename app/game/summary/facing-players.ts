import type { GamePlayer } from '#shared/api/game-state';
import { areOnOneSide } from '#shared/games/sides';

export interface FacingPlayer {
  player: GamePlayer;
  /** Against the player's own side, or against the first one's when nobody is "You". */
  isRival: boolean;
}

/** One side beside the other, the player's own first. */
export function facingPlayers(players: readonly GamePlayer[], myPlayerId: string | null): FacingPlayer[] {
  const first = players.find(({ id }) => id === myPlayerId) ?? players[0];
  const isAgainst = (player: GamePlayer) => first !== undefined && !areOnOneSide(player, first);
  const own = players.filter((player) => player !== first && !isAgainst(player));
  const rivals = players.filter(isAgainst);
  return players.flatMap((_, row) =>
    [row === 0 ? first : own[row - 1], rivals[row]].flatMap((player) =>
      player ? [{ player, isRival: isAgainst(player) }] : [],
    ),
  );
}
