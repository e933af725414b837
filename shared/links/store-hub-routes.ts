import { isSafeId } from '#shared/lib/ids';
import { listOf } from '#shared/lib/lists';
import { isOneOf, isRecord, type UnknownRecord } from '#shared/lib/records';

export const STORE_HUB_ROUTE_PAGES = [
  'overview',
  'calendar',
  'screens',
  'posts',
  'tournaments',
  'events',
  'media',
  'announcements',
  'profile',
  'staff',
  'billing',
] as const;
export type StoreHubRoutePage = (typeof STORE_HUB_ROUTE_PAGES)[number];

const PARAMS = ['id', 'step', 'tab'] as const;
export type StoreHubParams = Partial<Record<(typeof PARAMS)[number], string | null>>;

export interface StoreHubLocation {
  shopId: string | null;
  page: StoreHubRoutePage;
  params: StoreHubParams;
}

const LONGEST_ID = 128;

function routePage(value: unknown): StoreHubRoutePage {
  return isOneOf(STORE_HUB_ROUTE_PAGES, value) ? value : 'overview';
}

/** An id that may stand in an address, or null. */
export function routeId(value: unknown): string | null {
  return typeof value === 'string' && value !== '' && value.length <= LONGEST_ID ? value : null;
}

/** What may stand in an address beside the page; the rest is left out. */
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

/** Where a page of a shop's hub lies, in the form that the router takes. */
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

/** The same address as text. */
export function storeHubPath(...route: Parameters<typeof storeHubRoute>): string {
  const { pathname, search } = storeHubRoute(...route);
  return pathname + search;
}

/** Tells one place in the hub from another. */
export function storeHubRouteKey({ shopId, page, params }: StoreHubLocation): string {
  return [shopId, page, params.id, params.step, params.tab].map((part) => part ?? '').join('|');
}

/**
 * Where a tournament is run that belongs to a shop's hub, by the answer of `/tournament/mine`; null for all that are
 * run from the tournament console.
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
