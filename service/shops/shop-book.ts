import { DAY_MS } from '#shared/lib/dates';
import { compareCodeUnits, sortedBy } from '#shared/lib/sorting';
import type { ShopAction } from '#shared/permissions/action-labels';
import type { ShopRole } from '#shared/permissions/domains';
import { utcToZonedWall, zonedWallToUtc } from '#shared/times/wall-times';
import { clock } from '../core/clock';
import type { Ground } from '../core/family';
import { Refusal } from '../core/refusal';
import { players } from '../players/players';
import { EVENT_SEEDS, SHOP_SEEDS } from './seed-shops';
import { effectiveActions, type Screen, type Shop, type ShopEvent } from './shop';

/** All shops, with their staff, events and screens: the one set of records behind every page about them. */
export function shopBook({ use }: Ground) {
  const { now } = use(clock);
  const { cast } = use(players);

  const shops = SHOP_SEEDS.map(({ staff, ...listing }): Shop => {
    const roles = Object.entries(staff) as [keyof typeof cast, ShopRole][];
    return {
      status: 'APPROVED',
      ...listing,
      staff: roles.map(([name, role], index) => ({
        player: cast[name],
        role,
        grants: { add: [], remove: [] },
        isPrimary: index === 0,
      })),
      events: [],
      screens: [],
    };
  });

  const shopById = (id: string): Shop | null => shops.find((shop) => shop.id === id) ?? null;

  /** The shop, without which the request can't go on. */
  function existing(id: string): Shop {
    const shop = shopById(id);
    if (!shop) throw new Refusal(404, 'There is no such shop.');
    return shop;
  }

  /** An instant by the shop's clocks, some days from its today. */
  function timeAt({ timezone }: Shop, inDays: number, time: string): string {
    const today = utcToZonedWall(now(), timezone)?.date ?? '';
    const day = new Date(Date.parse(today) + inDays * DAY_MS).toISOString().slice(0, 10);
    return zonedWallToUtc(`${day}T${time}`, timezone) ?? now().toISOString();
  }

  for (const { id, shop: shopId, title, game, type, inDays, from, to } of EVENT_SEEDS) {
    const shop = existing(shopId);
    shop.events.push({
      id,
      shop,
      title,
      eventType: type,
      games: [game],
      startDate: timeAt(shop, inDays, from),
      endDate: timeAt(shop, inDays, to),
      status: 'published',
    });
  }

  return {
    shops,
    shopById,
    existing,
    timeAt,
    /** What is published and to come, soonest first. */
    upcomingEvents: (): ShopEvent[] =>
      sortedBy(
        shops
          .flatMap(({ events }) => events)
          .filter(({ status, startDate }) => status === 'published' && new Date(startDate) > now()),
        (a, b) => compareCodeUnits(a.startDate, b.startDate),
      ),
    eventById: (id: string): ShopEvent | null =>
      shops.flatMap(({ events }) => events).find((event) => event.id === id) ?? null,
    screenById: (id: string): Screen | null =>
      shops.flatMap(({ screens }) => screens).find((screen) => screen.id === id) ?? null,
    /** Refuses whoever may not do it there. */
    require(shop: Shop, playerId: string, action: ShopAction): void {
      if (effectiveActions(shop, playerId).includes(action)) return;
      throw new Refusal(403, 'You may not do this in this shop.', 'FORBIDDEN');
    },
  };
}
