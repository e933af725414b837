import { isRecord } from '#shared/lib/records';
import { eventRoute, shopRoute } from '#shared/links/place-routes';
import { ROUTE_WORD, storeHubPath } from './store-hub-routes';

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

export interface OrganizerQuery {
  tab?: unknown;
  view?: unknown;
  id?: unknown;
  shopId?: unknown;
}

/** Where a section of the organizers' hub has moved to, by an address from before; null for what it still shows. */
export function resolveLegacyOrganizerRoute({ tab, view, id, shopId }: OrganizerQuery): string | null {
  const section = typeof tab === 'string' ? tab : 'overview';
  if (['overview', 'admin', ''].includes(section)) return null;
  if (section === 'tournaments') return '/tournament/organize?list=hosting';
  if (section === 'events')
    return isWord(shopId) ? movedEvents(shopId, view, isWord(id) ? id : null) : '/organizer';
  if (section === 'houses') {
    if (!isWord(id)) return '/social?tab=houses';
    const sub = typeof view === 'string' && /^[A-Za-z0-9_-]{1,32}$/.test(view);
    return `/social/houses/${id}/manage${sub ? `?sub=${view}` : ''}`;
  }
  return '/organizer';
}

function movedEvents(shopId: string, view: unknown, id: string | null): string {
  if (view === 'event-edit') return storeHubPath(shopId, 'events', { id: id ?? 'new' });
  const tab = id === 'new' ? null : 'registrations';
  return storeHubPath(shopId, 'events', view === 'registrations' && id ? { id, tab } : {});
}

function isWord(value: unknown): value is string {
  return typeof value === 'string' && ROUTE_WORD.test(value);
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
