import type { PlayerRecord } from '#shared/api/players';
import type { HouseAction } from '#shared/permissions/action-labels';
import { clock } from '../core/clock';
import { freeCode } from '../core/codes';
import type { Ground } from '../core/family';
import { Refusal } from '../core/refusal';
import { players } from '../players/players';
import { type House, handOver, heirOf, mayDo, ownerOf, remove } from './house';
import { seedHouses } from './seed-houses';

/** Without letters and digits that look alike, such as O and 0. */
const CODE_LETTERS = 'ABCDEFGHJKLMNPQRSTUVWXYZ23456789';
const CODE_LENGTH = 6;

/** All Houses with their members, events, invitations and announcements. */
export function houseBook({ use }: Ground) {
  const houses = new Map(seedHouses(use(players).cast, use(clock).now()).map((house) => [house.id, house]));
  const all = () => [...houses.values()];

  use(players).onErased((player) => {
    for (const house of all()) {
      const heir = ownerOf(house) === player && heirOf(house);
      if (heir) handOver(house, heir);
      // When there is nobody to take over, the House keeps its erased owner until an administrator assigns a new one.
      if (ownerOf(house) !== player) remove(house, player);
      house.announcements = house.announcements.filter(({ author }) => author !== player);
      house.invites = house.invites.filter((invite) => invite.player !== player && invite.inviter !== player);
    }
  });

  /** The House with this id; refuses with 404 when there is none. */
  function existing(id: string): House {
    const house = houses.get(id);
    if (!house) throw new Refusal(404, 'There is no such House.');
    return house;
  }

  return {
    all,
    find: (id: string): House | null => houses.get(id) ?? null,
    existing,
    of: (player: PlayerRecord): House[] => all().filter(({ members }) => members.has(player)),

    /** The House, but only for its members. */
    memberHouse(id: string, player: PlayerRecord): House {
      const house = existing(id);
      if (!house.members.has(player)) throw new Refusal(403, 'Only members of this House may see this.');
      return house;
    },

    /** The House, but only for players with this permission there. */
    houseFor(id: string, player: PlayerRecord, action: HouseAction): House {
      const house = existing(id);
      if (!mayDo(house, player, action)) {
        throw new Refusal(403, 'Your role in this House does not allow this.');
      }
      return house;
    },

    add: (house: House) => houses.set(house.id, house),

    /** Remove the members, too, because a running request may still hold a reference to the House. */
    disband(house: House): void {
      houses.delete(house.id);
      house.members.clear();
    },

    newCode: () => freeCode(CODE_LETTERS, CODE_LENGTH, (code) => all().some((house) => house.code === code)),
  };
}
