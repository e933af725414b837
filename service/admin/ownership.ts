import type { OrphanKind } from '#shared/api/admin-orphans';
import type { PlayerRecord } from '#shared/api/players';
import { bans } from '../accounts/bans';
import { clock } from '../core/clock';
import type { Ground } from '../core/family';
import { Refusal } from '../core/refusal';
import { admit, handOver, ownerOf } from '../houses/house';
import { houseBook } from '../houses/house-book';
import { isErased } from '../players/erased-players';
import { newMember as newShopMember } from '../shops/new-shop';
import { shopBook } from '../shops/shop-book';
import { newOrganizer } from '../tournaments/new-tournament';
import { isClosed } from '../tournaments/tournament';
import { tournamentBook } from '../tournaments/tournament-book';

/** A House, shop or tournament: each has one primary owner. */
export interface Owned {
  kind: OrphanKind;
  id: string;
  name: string;
  owner: PlayerRecord | null;
  /** Makes the player the primary owner. The previous owner stays a member with fewer rights. */
  give(player: PlayerRecord): void;
}

interface StaffMember {
  player: PlayerRecord;
  isPrimary: boolean;
}

/** Makes the player the primary owner, adding them to the staff first if they aren't in it. */
function makePrimary<Member extends StaffMember>(
  staff: Member[],
  player: PlayerRecord,
  made: () => Member,
  changes: Partial<Member>,
): void {
  const heir = staff.find((one) => one.player === player) ?? made();
  if (!staff.includes(heir)) staff.push(heir);
  for (const one of staff) one.isPrimary = one === heir;
  Object.assign(heir, { grants: { add: [], remove: [] }, ...changes });
}

/** Everything that has an owner. Unclaimed shops are left out, as they never had one. */
export function ownership({ use }: Ground) {
  const { now } = use(clock);
  const { find: findBan } = use(bans);
  const houses = use(houseBook);
  const { shops } = use(shopBook);
  const tournaments = use(tournamentBook);

  return {
    /** Refuses players who are banned or have deleted their account: the object would be orphaned again at once. */
    checkHeir(player: PlayerRecord): void {
      if (isErased(player)) throw new Refusal(409, 'This player has deleted their account.');
      if (findBan(player, 'ACCOUNT')) throw new Refusal(409, 'This player is banned.');
    },
    all: (): Owned[] => [
      ...houses.all().map(
        (house): Owned => ({
          kind: 'house',
          id: house.id,
          name: house.name,
          owner: ownerOf(house),
          give: (player) => handOver(house, admit(house, player, now())),
        }),
      ),
      ...shops
        .filter(({ staff }) => staff.length > 0)
        .map(
          (shop): Owned => ({
            kind: 'shop',
            id: shop.id,
            name: shop.name,
            owner: shop.staff.find(({ isPrimary }) => isPrimary)?.player ?? null,
            give: (player) =>
              makePrimary(shop.staff, player, () => newShopMember(player, 'OWNER'), {
                role: 'OWNER',
                invitation: null,
              }),
          }),
        ),
      ...tournaments
        .all()
        .filter((tournament) => !isClosed(tournament))
        .map(
          (tournament): Owned => ({
            kind: 'tournament',
            id: tournament.id,
            name: tournament.name,
            owner: tournament.staff.find(({ isPrimary }) => isPrimary)?.player ?? null,
            give: (player) =>
              makePrimary(tournament.staff, player, () => newOrganizer(player, 'host', now()), {
                role: 'host',
                isPending: false,
              }),
          }),
        ),
    ],
  };
}
