import type { GamePlayer } from '#shared/api/game-state';
import { areOnOneSide } from '#shared/games/sides';

export interface FacingPlayer {
  player: GamePlayer;
  /** Whether they play against the player, or against the first one if `myPlayerId` is null. */
  isRival: boolean;
}

/** Sorts the players in pairs of opponents, beginning with the player and their first rival. */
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
