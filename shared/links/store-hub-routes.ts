import { isSafeId } from '#shared/lib/ids';
import { listOf } from '#shared/lib/lists';
import { isOneOf, isRecord, type UnknownRecord } from '#shared/lib/records';

/** The pages of the store hub, by their names in its addresses, in the order in which they are registered on `QLMR`. */
export const STORE_HUB_PAGE_IDS = [
  'overview',
  'tournaments',
  'events',
  'calendar',
  'screens',
  'media',
  'announcements',
  'posts',
  'profile',
  'staff',
  'billing',
] as const;
export type StoreHubPageId = (typeof STORE_HUB_PAGE_IDS)[number];

const PARAMS = ['id', 'step', 'tab'] as const;
export type StoreHubParams = Partial<Record<(typeof PARAMS)[number], string | null>>;

export interface StoreHubLocation {
  shopId: string | null;
  page: StoreHubPageId;
  params: StoreHubParams;
}

const LONGEST_ID = 128;

function routePage(value: unknown): StoreHubPageId {
  return isOneOf(STORE_HUB_PAGE_IDS, value) ? value : 'overview';
}

/** The value if it is a valid id for a URL, or null. */
export function routeId(value: unknown): string | null {
  return typeof value === 'string' && value !== '' && value.length <= LONGEST_ID ? value : null;
}

/** The valid parameters of a store hub URL. Others are removed. */
export function storeHubParams(given: Readonly<Record<string, unknown>>): StoreHubParams {
  const [id, step, tab] = [routeId(given.id), String(given.step ?? ''), given.tab];
  return {
    ...(id && { id }),
    ...(/^[123]$/.test(step) && { step }),
    ...(isSafeId(tab) && { tab }),
  };
}

export function parseStoreHubRoute(
  { shopId, page }: Readonly<Record<string, string | undefined>>,
  query: URLSearchParams,
): StoreHubLocation {
  const params = storeHubParams(Object.fromEntries(PARAMS.map((name) => [name, query.get(name)])));
  return { shopId: routeId(shopId), page: routePage(page), params };
}

/** The route of a store hub page, as an object for the router. */
export function storeHubRoute(
  shopId: string | null | undefined,
  page?: string | null,
  params: StoreHubParams = {},
): { pathname: string; search: string } {
  if (!shopId) return { pathname: '/store', search: '' };
  const query = new URLSearchParams(
    PARAMS.flatMap((name) => (params[name] ? [[name, params[name]] as [string, string]] : [])),
  ).toString();
  return {
    pathname: `/store/${encodeURIComponent(shopId)}/${routePage(page)}`,
    search: query && `?${query}`,
  };
}

/** The same route as a string. */
export function storeHubPath(...route: Parameters<typeof storeHubRoute>): string {
  const { pathname, search } = storeHubRoute(...route);
  return pathname + search;
}

/** A key that identifies a location in the store hub. */
export function storeHubRouteKey({ shopId, page, params }: StoreHubLocation): string {
  return [shopId, page, params.id, params.step, params.tab].map((part) => part ?? '').join('|');
}

/**
 * Finds the store hub page for a tournament in the response of `/tournament/mine`. Null if the tournament is run from
 * the tournament console.
 */
export function findStoreHubTournamentRoute(
  tournamentId: string | null | undefined,
  { ok, data }: { ok: boolean; data: unknown },
): { pathname: string; search: string } | null {
  if (!ok || !tournamentId) return null;
  const rows = isRecord(data) ? data.tournaments : data;
  const row = listOf(Array.isArray(rows) ? rows : []).find(
    (one): one is UnknownRecord => isRecord(one) && one.id === tournamentId,
  );
  const shopId = isRecord(row?.hostShop) ? row.hostShop.id : null;
  if (row?.storeHub !== true || typeof shopId !== 'string' || shopId === '') return null;
  return storeHubRoute(shopId, 'tournaments', { id: tournamentId });
}
