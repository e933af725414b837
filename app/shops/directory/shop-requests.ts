/*
 * Turns the directory's filters into query strings and requests result pages, map pins and follow
 * changes with them. Both searches use the same encoder, so one filter set narrows the list and
 * the pins alike; only the list search also takes an origin and a page.
 */
import { ShopPinsAnswer, ShopSearchAnswer } from '#shared/api/shops';
import { nothing } from '#shared/lib/reading';
import { callService } from '../../core/api/call-service';
import type { AreaCenter } from '../../play/arena/local-area';

export interface ShopFilters {
  q: string;
  zip: string;
  game: string | null;
  categories: readonly string[];
  isOpen: boolean;
  hasEvents: boolean;
}

export const NO_SHOP_FILTERS: ShopFilters = {
  q: '',
  zip: '',
  game: null,
  categories: [],
  isOpen: false,
  hasEvents: false,
};

function queryOf({ q, zip, game, categories, isOpen, hasEvents }: ShopFilters): URLSearchParams {
  const given = {
    q,
    game,
    categories: categories.join(','),
    openNow: isOpen && '1',
    hasEvents: hasEvents && '1',
    zip,
  };
  // Empty strings, null and false are dropped, so an unset filter sends no parameter: q "dice"
  // with `isOpen` gives q=dice&openNow=1.
  return new URLSearchParams(
    Object.entries(given).flatMap(([name, value]) => (value ? [[name, value]] : [])),
  );
}

export function findShops(
  filters: ShopFilters,
  origin: AreaCenter | null,
  page: number,
  signal: AbortSignal,
) {
  const query = queryOf(filters);
  // The object is tested and not its numbers, so a latitude of 0 is still sent.
  if (origin) {
    query.set('lat', String(origin.lat));
    query.set('lng', String(origin.lng));
  }
  query.set('page', String(page));
  return callService(`/api/shops?${query}`, ShopSearchAnswer, { signal });
}

export function findShopPins(filters: ShopFilters, signal: AbortSignal) {
  return callService(`/api/shops/map-pins?category=all&${queryOf(filters)}`, ShopPinsAnswer, { signal });
}

export function followShop(id: string, follows: boolean): Promise<unknown> {
  const method = follows ? 'POST' : 'DELETE';
  return callService(`/api/shops/${encodeURIComponent(id)}/favorite`, nothing, { method });
}
