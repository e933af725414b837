import type { ShopAction } from '#shared/permissions/action-labels';
import { clock } from '../core/clock';
import type { Ground } from '../core/family';
import { Refusal } from '../core/refusal';
import { uploads } from '../core/uploads';
import { players } from '../players/players';
import { isPublished } from './events/shop-event';
import { plantShops } from './seeds/plant-shops';
import { effectiveActions, heirOf, isPublicShop, type Screen, type Shop, type ShopEvent } from './shop';

/** All shops with their staff, events and screens. Every family that deals with shops uses these records. */
export function shopBook({ use }: Ground) {
  const { now } = use(clock);
  const shops = plantShops({ cast: use(players).cast, now: now(), storePng: use(uploads).storePng });

  use(players).onErased((player) => {
    for (const shop of shops) {
      shop.followers.delete(player);
      const owner = shop.staff.find((one) => one.player === player && one.isPrimary);
      const heir = owner && heirOf(shop);
      // When there is nobody to take over, the shop keeps its erased owner until an administrator assigns a new one.
      if (heir) {
        owner.isPrimary = false;
        Object.assign(heir, { role: 'OWNER', grants: { add: [], remove: [] }, isPrimary: true });
      }
      shop.staff = shop.staff.filter((one) => one.player !== player || one.isPrimary);
    }
  });

  const shopById = (id: string): Shop | null => shops.find((shop) => shop.id === id) ?? null;

  /** The shop with this id; refuses with 404 when there is none. */
  function existing(id: string): Shop {
    const shop = shopById(id);
    if (!shop) throw new Refusal(404, 'There is no such shop.');
    return shop;
  }

  /** The shop with this id, if it is public. */
  function existingPublic(id: string): Shop {
    const shop = existing(id);
    if (!isPublicShop(shop)) throw new Refusal(404, 'There is no such shop.');
    return shop;
  }

  /** Refuses players without this permission in the shop. */
  function requireRight(shop: Shop, playerId: string, action: ShopAction): void {
    if (effectiveActions(shop, playerId).includes(action)) return;
    throw new Refusal(403, 'Your role in this shop does not allow this.');
  }

  /** The shop, but only for players with this permission there. */
  function shopFor(id: string, playerId: string, action: ShopAction): Shop {
    const shop = existing(id);
    requireRight(shop, playerId, action);
    return shop;
  }

  return {
    shops,
    shopById,
    existing,
    existingPublic,
    requireRight,
    shopFor,
    /** A screen of the shop, but only for staff who may manage screens. */
    screenFor(shopId: string, playerId: string, screenId: string): Screen {
      const screen = shopFor(shopId, playerId, 'screens.manage').screens.find(({ id }) => id === screenId);
      if (!screen) throw new Refusal(404, 'This screen no longer exists.');
      return screen;
    },
    /** Published events of public shops, the earliest first. */
    publicEvents: (): ShopEvent[] =>
      shops
        .filter(isPublicShop)
        .flatMap(({ events }) => events.filter(isPublished))
        .sort((a, b) => Date.parse(a.startDate) - Date.parse(b.startDate)),
    eventById: (id: string): ShopEvent | null =>
      shops.flatMap(({ events }) => events).find((event) => event.id === id) ?? null,
    screenById: (id: string): Screen | null =>
      shops.flatMap(({ screens }) => screens).find((screen) => screen.id === id) ?? null,
  };
}
