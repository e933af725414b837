import { DELETED_PLAYER_NAME, displayPlayerName } from '#shared/account/deleted-players';
import type { PlayerRecord } from '#shared/api/players';
import { Refusal } from '../core/refusal';

/**
 * Kept apart from the player records, which are sent to clients as they are. Clients recognise erased players by their
 * name.
 */
const erased = new WeakSet<PlayerRecord>();

export function markErased(player: PlayerRecord): PlayerRecord {
  erased.add(player);
  return player;
}

export const isErased = (player: PlayerRecord) => erased.has(player);

/** A player with such a name would look like an erased one. */
export function refuseErasedName(name: string): void {
  if (displayPlayerName(name) === DELETED_PLAYER_NAME) throw new Refusal(400, 'That name is taken.');
}
