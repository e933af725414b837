import { DELETED_PLAYER_NAME, displayPlayerName } from '#shared/account/deleted-players';
import type { PlayerRecord } from '#shared/api/players';
import { Refusal } from '../core/refusal';

/** Beside their records, which go out as they are: whoever reads those tells erased players by their names. */
const erased = new WeakSet<PlayerRecord>();

export function markErased(player: PlayerRecord): PlayerRecord {
  erased.add(player);
  return player;
}

export const isErased = (player: PlayerRecord) => erased.has(player);

/** Whoever was called so would pass for an erased player. */
export function refuseErasedName(name: string): void {
  if (displayPlayerName(name) === DELETED_PLAYER_NAME) throw new Refusal(400, 'That name is taken.');
}
