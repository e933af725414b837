/*
 * Answers searches in the shop directory and accepts new shops. The list and the map pins share
 * `search`, so the same query finds the same shops in both. The list then sorts by distance and
 * cuts out a page, while the map takes every match that has a position. Submitting checks the
 * form, counts the attempt, rejects a known place and adds the record to the array of `shopBook`,
 * which the searches read.
 */
import type { Context } from 'hono';
import type { ShopPinsAnswer, ShopSearchAnswer, SubmitShopAnswer } from '#shared/api/shops';
import { DAY_MS } from '#shared/lib/dates';
import { matchesQuery } from '#shared/lib/search';
import { compareCodeUnits, sortedBy } from '#shared/lib/sorting';
import { openState } from '#shared/shops/open-state';
import { shopFormPayload } from '#shared/shops/shop-form';
import { canonicalShopGame } from '#shared/shops/shop-games';
import { sessions } from '../accounts/sessions';
import { attemptLimit } from '../core/attempt-limit';
import { clock } from '../core/clock';
import type { Ground } from '../core/family';
import { milesBetween } from '../core/places';
import { Refusal } from '../core/refusal';
import { bodyFields } from '../core/request-body';
import { originOf, pageOf } from '../core/search-query';
import { eventTournaments } from './events/event-tournaments';
import { isPublished } from './events/shop-event';
import { newMember, newShop } from './new-shop';
import { isPublicShop, pointOf, type Shop } from './shop';
import { shopBook } from './shop-book';
import { requireSoundForm } from './shop-form';
import { shopRecords } from './shop-records';

/** The public directory of shops, and the call to submit a new one. */
export function shopDirectory({ http, use }: Ground) {
  const { now } = use(clock);
  const { member, senderOf } = use(sessions);
  const { shops } = use(shopBook);
  const recordFor = use(shopRecords);
  // Each player has five submissions a day.
  const pace = attemptLimit(now, { most: 5, withinMs: DAY_MS });

  const { isUpcoming } = use(eventTournaments);
  const upcomingOf = ({ events }: Shop) => events.filter((event) => isPublished(event) && isUpcoming(event));

  function search(c: Context): Shop[] {
    const { q = '', game, categories, openNow, hasEvents } = c.req.query();
    const wanted = categories?.split(',') ?? [];
    // All conditions must hold together, but one matching category is enough. A filter that is
    // missing from the query lets every shop through.
    return shops.filter(
      (shop) =>
        isPublicShop(shop) &&
        matchesQuery(`${shop.name} ${shop.city}`, q) &&
        (!game || shop.games.some((name) => canonicalShopGame(name) === canonicalShopGame(game))) &&
        (wanted.length === 0 || wanted.some((category) => shop.categories.includes(category))) &&
        (!openNow || openState(shop.hours, shop.timezone, now()).status === 'open') &&
        (!hasEvents || upcomingOf(shop).length > 0),
    );
  }

  http.get('/api/shops', (c) => {
    const viewer = senderOf(c)?.player ?? null;
    const origin = originOf(c);
    const found = search(c).map((shop) => {
      const point = pointOf(shop);
      // Null if either the visitor's or the shop's position is unknown.
      return { shop, distance: origin && point ? milesBetween(origin, point) : null };
    });
    // Shops without a distance go to the end. Two of them differ by 0, so the name decides;
    // `Infinity` would give NaN here.
    const sorted = sortedBy(
      found,
      (a, b) => (a.distance ?? Number.MAX_VALUE) - (b.distance ?? Number.MAX_VALUE),
      (a, b) => compareCodeUnits(a.shop.name, b.shop.name),
    );
    const { items, pageSize } = pageOf(c, sorted);
    return c.json<ShopSearchAnswer>({
      shops: items.map(({ shop, distance }) => ({
        ...recordFor(shop, viewer),
        ...(distance !== null && { distance }),
      })),
      total: sorted.length,
      pageSize,
    });
  });

  http.get('/api/shops/map-pins', (c) => {
    const found = search(c);
    // Shops without a position yield no pin and are only counted: two matches in Portland give no
    // pins and an `unmapped` of 2.
    const pins = found.flatMap((shop) => {
      const point = pointOf(shop);
      if (!point) return [];
      const { id, name } = shop;
      return [{ id, name, ...point, eventCount: upcomingOf(shop).length, tournaments: [] }];
    });
    return c.json<ShopPinsAnswer>({ pins, unmapped: found.length - pins.length });
  });

  http.post('/api/shops', member, async (c) => {
    const { player } = c.var.account;
    const form = await bodyFields(c);
    requireSoundForm(form);
    // Comes after the form check, so a faulty form costs no attempt, but a place that is already
    // known does.
    pace.count(player.id);
    const { placeId = null, ...profile } = shopFormPayload(form);
    // Null has to be excluded, or two shops without a place id would count as the same place.
    // Nothing is awaited from here to the push, so two requests for one place can't both pass.
    if (placeId !== null && shops.some((one) => one.placeId === placeId)) {
      throw new Refusal(409, 'This shop has been added already.');
    }
    const shop = newShop({
      ...profile,
      name: profile.name ?? '',
      placeId,
      submittedAt: now(),
      staff: [{ ...newMember(player, 'OWNER'), isPrimary: true }],
    });
    shops.push(shop);
    return c.json<SubmitShopAnswer>({ id: shop.id }, 201);
  });
}
