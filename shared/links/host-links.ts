import { isRecord } from '#shared/lib/records';
import { eventRoute, shopRoute } from '#shared/links/place-routes';
import { type HubQuery, hubRouteFromQuery } from '#shared/organizer/hub-route';
import { storeHubPath } from './store-hub-routes';

/** Where hosts on the desktop send the links of page modules: paths of the client. */

const part = encodeURIComponent;

/** Keeps what a link can't carry until the page that it leads to takes it. */
export interface NavStateHandoff {
  /** Answers the key that it is kept under. */
  put(value: unknown): string;
  /** Hands it over once. */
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

/** Pages of a shop's hub that its own navigation alone leads to. */
const INNER_PAGES: readonly unknown[] = ['calendar', 'posts'];

/** For the organizers' hub and its sections. */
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

/** For the hub of shops, and wherever the staff of a shop is led to it. */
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

/** For the tournament console, whose links are plain anchors: the client's router reads what follows the "#". */
export const consoleLinks = {
  storeHubTournaments: (shopId: string) => `#${storeHubPath(shopId, 'tournaments')}`,
  storeHubBilling: (shopId: string) => `#${storeHubPath(shopId, 'billing')}`,
};

/** Where a section of the organizers' hub has moved to, by an address from before; null for what it still shows. */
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

/** Where a link leads within the client, and what it hands over; null for links that lead elsewhere. */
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
