import { safeRouteId } from '#shared/lib/ids';
import { textOf } from '#shared/lib/texts';
import { HUB_TAB_IDS } from './hub-tabs';

/** The query parameters of a URL of the organizer hub. */
export interface HubQuery {
  tab?: unknown;
  shopId?: unknown;
  id?: unknown;
  view?: unknown;
}

/** The page that has replaced a former tab of the hub. */
export type HubRoute =
  | { kind: 'overview' }
  | { kind: 'hosting' }
  /** `eventId` is null for the list of events. */
  | { kind: 'store-events'; shopId: string; eventId: string | null; registrations: boolean }
  | { kind: 'house'; houseId: string | null; sub: string | null };

const HOUSE_PAGE = /^[A-Za-z0-9_-]{1,32}$/;

function storeEvents({ shopId, id, view }: HubQuery): HubRoute {
  const shop = safeRouteId(shopId);
  if (shop === null) return { kind: 'overview' };
  const event = safeRouteId(id);
  if (view === 'event-edit') {
    return { kind: 'store-events', shopId: shop, eventId: event ?? 'new', registrations: false };
  }
  const eventId = view === 'registrations' ? event : null;
  return { kind: 'store-events', shopId: shop, eventId, registrations: eventId !== null };
}

/** Finds the page for an old URL of the hub. Null if the hub still has the tab. */
export function hubRouteFromQuery(query: HubQuery | null | undefined): HubRoute | null {
  const { tab, shopId, id, view } = query ?? {};
  const name = textOf(tab);
  if (name === '' || HUB_TAB_IDS.includes(name)) return null;
  if (name === 'tournaments') return { kind: 'hosting' };
  if (name === 'events') return storeEvents({ shopId, id, view });
  if (name !== 'houses') return { kind: 'overview' };
  const houseId = safeRouteId(id);
  const namesPage = houseId !== null && typeof view === 'string' && HOUSE_PAGE.test(view);
  return { kind: 'house', houseId, sub: namesPage ? view : null };
}
