import { isRecord } from '#shared/lib/records';
import { eventRoute, shopRoute } from '#shared/links/place-routes';
import { type HubQuery, hubRouteFromQuery } from '#shared/organizer/hub-route';
import { storeHubPath } from './store-hub-routes';

/** Links for page modules in the desktop client: routes of the client. */

const part = encodeURIComponent;

/** Passes data to the next page that is too large for a URL. */
export interface NavStateHandoff {
  /** Stores a value and returns its key. */
  put(value: unknown): string;
  /** Returns the value and deletes it. */
  take(key: string): unknown;
}

export function prefillHandoff(): NavStateHandoff {
  const values = new Map<string, unknown>();
  let count = 0;
  return {
    put(value) {
      count += 1;
      values.set(String(count), value);
      return String(count);
    },
    take(key) {
      const value = values.get(key);
      values.delete(key);
      return value;
    },
  };
}

const everywhere = {
  shopPublic: shopRoute,
  eventPublic: eventRoute,
  tournamentConsole: (id: string) => `/tournament/organize/${part(id)}`,
  playerProfile: (id: string) => `/profile/${part(id)}`,
  eventEdit: (shopId: string, id?: string | null) => storeHubPath(shopId, 'events', { id: id || 'new' }),
};

/** Pages of the store hub without a link from outside. Links to them open the overview. */
const INNER_PAGES: readonly unknown[] = ['calendar', 'posts'];

/** For the organizer hub and its sections. */
export function buildHubLinks(handoff: NavStateHandoff) {
  return {
    ...everywhere,
    storeHub: (shopId: string, page?: string) =>
      storeHubPath(shopId, INNER_PAGES.includes(page) ? 'overview' : page),
    tournamentCreate: () => '/tournament/organize/new',
    tournamentHosting: () => '/tournament/organize?list=hosting',
    housePublic: (id: string) => `/social/houses/${part(id)}`,
    shopSubmit: (prefill?: unknown) =>
      `/local-shops/submit${isRecord(prefill) ? `?prefill=${handoff.put(prefill)}` : ''}`,
  };
}

/** For the store hub and all pages that link to it. */
export function storeHubHostLinks() {
  return {
    ...everywhere,
    tournamentSignup: (joinCode: string, tournamentId?: string | null) =>
      `/tournament/join/${part(tournamentId || joinCode)}`,
    tournamentCreate: (shopId?: string | null) =>
      shopId ? storeHubPath(shopId, 'tournaments', { id: 'new' }) : '/tournament/organize/new',
    organizerHub: () => '/organizer',
    storeHub: (shopId?: string | null, page?: string | null) => storeHubPath(shopId, page),
  };
}

/** For the tournament console. It uses plain `<a>` elements, so the links need the "#" of the client's router. */
export const consoleLinks = {
  storeHubTournaments: (shopId: string) => `#${storeHubPath(shopId, 'tournaments')}`,
  storeHubBilling: (shopId: string) => `#${storeHubPath(shopId, 'billing')}`,
};

/** The new route for an old URL of the organizer hub. Null if the hub still shows it. */
export function resolveLegacyOrganizerRoute(query: HubQuery): string | null {
  const route = hubRouteFromQuery(query);
  switch (route?.kind) {
    case undefined:
      return null;
    case 'overview':
      return '/organizer';
    case 'hosting':
      return '/tournament/organize?list=hosting';
    case 'store-events': {
      const { shopId, eventId, registrations } = route;
      const hasRegistrations = registrations && eventId !== 'new';
      return storeHubPath(shopId, 'events', { id: eventId, tab: hasRegistrations ? 'registrations' : null });
    }
    case 'house': {
      const { houseId, sub } = route;
      return houseId ? `/social/houses/${houseId}/manage${sub ? `?sub=${sub}` : ''}` : '/social?tab=houses';
    }
  }
}

const SUBMIT_PATH = '/local-shops/submit';

/** The route and state for a link within the client. Null for external links. */
export function parseInAppHref(
  href: unknown,
  handoff: NavStateHandoff,
): { to: string; state?: { prefill: unknown } } | null {
  if (typeof href !== 'string' || !/^\/(?!\/)/.test(href)) return null;
  const [path = '', query = ''] = href.split('?');
  if (path !== SUBMIT_PATH) return { to: href };
  const key = new URLSearchParams(query).get('prefill');
  const prefill = key && handoff.take(key);
  return prefill ? { to: SUBMIT_PATH, state: { prefill } } : { to: SUBMIT_PATH };
}
