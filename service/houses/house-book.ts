import type { PlayerRecord } from '#shared/api/players';
import type { HouseAction } from '#shared/permissions/action-labels';
import { clock } from '../core/clock';
import { freeCode } from '../core/codes';
import type { Ground } from '../core/family';
import { Refusal } from '../core/refusal';
import { players } from '../players/players';
import { type House, handOver, heirOf, mayDo, ownerOf, remove } from './house';
import { seedHouses } from './seed-houses';

/** Without those that look alike. */
const CODE_LETTERS = 'ABCDEFGHJKLMNPQRSTUVWXYZ23456789';
const CODE_LENGTH = 6;

/** All houses, with what belongs to them. */
export function houseBook({ use }: Ground) {
  const houses = new Map(seedHouses(use(players).cast, use(clock).now()).map((house) => [house.id, house]));
  const all = () => [...houses.values()];

  use(players).onErased((player) => {
    for (const house of all()) {
      const heir = ownerOf(house) === player && heirOf(house);
      if (heir) handOver(house, heir);
      // Without an heir the house keeps its owner, until an administrator gives it to somebody.
      if (ownerOf(house) !== player) remove(house, player);
      house.announcements = house.announcements.filter(({ author }) => author !== player);
      house.invites = house.invites.filter((invite) => invite.player !== player && invite.inviter !== player);
    }
  });

  /** The house, without which the request can't go on. */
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

    /** The house, for one of its members. */
    memberHouse(id: string, player: PlayerRecord): House {
      const house = existing(id);
      if (!house.members.has(player)) throw new Refusal(403, 'Only members of this House may see this.');
      return house;
    },

    /** The house, for somebody who may do this there. */
    houseFor(id: string, player: PlayerRecord, action: HouseAction): House {
      const house = existing(id);
      if (!mayDo(house, player, action)) {
        throw new Refusal(403, 'Your role in this House does not allow this.');
      }
      return house;
    },

    add: (house: House) => houses.set(house.id, house),

    /** Whoever still holds on to something of the house finds it deserted. */
    disband(house: House): void {
      houses.delete(house.id);
      house.members.clear();
    },

    newCode: () => freeCode(CODE_LETTERS, CODE_LENGTH, (code) => all().some((house) => house.code === code)),
  };
}
