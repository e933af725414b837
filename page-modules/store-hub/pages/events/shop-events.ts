import { broughtBy } from '#modules/kit/frame/host-api';
import { kept } from '#modules/kit/frame/kept';
import { shopPath } from '#modules/kit/frame/shop-path';
import { tournamentOf } from '#modules/store-hub/event-pills';
import { can } from '#modules/store-hub/kit/rights';
import { loadShopScreens } from '#modules/store-hub/shop-screens';
import { forgetShown } from '#modules/store-hub/store-cache';
import type { StoreVisit } from '#modules/store-hub/store-page';
import { EventSeries } from '#shared/api/event-series';
import { type HubEvent, OrganizerHubRecord } from '#shared/api/organizer-hub';
import type { ScreenRecord } from '#shared/api/screens';
import { PastEventsAnswer, type ShopEventSummary } from '#shared/api/shop-events';
import { EVENT_DEFAULT_LENGTH_MS } from '#shared/events/event-lists';
import { epochMsOrNull } from '#shared/lib/dates';
import { list } from '#shared/lib/reading';
import { sortedBy } from '#shared/lib/sorting';

/** An event with its times as numbers. */
export interface ListedEvent extends ShopEventSummary {
  startMs: number;
  /** If the end is unknown, after the default duration. */
  endMs: number;
}

/** Past events, loaded page by page. */
interface Past {
  state: 'idle' | 'loading' | 'ok' | 'error' | 'hidden';
  events: ShopEventSummary[];
  /** The cursor of the next page; null after the last one. */
  cursor: string | null;
  pages: number;
}

const noPast = (): Past => ({ state: 'idle', events: [], cursor: null, pages: 0 });

/** Data of the list and the calendar that isn't part of the shop's record. Null until loaded. */
export const known = kept((_: StoreVisit) => ({
  events: null as HubEvent[] | null,
  series: null as EventSeries[] | 'failed' | null,
  screens: null as ScreenRecord[] | null,
  past: noPast(),
}));

export function eventPath(visit: StoreVisit, id: string): string {
  return shopPath(visit.shopId, 'events', id);
}

export async function loadEvents(visit: StoreVisit): Promise<void> {
  const { series, screens } = known(visit);
  await Promise.all([loadCounts(visit), !series && loadSeries(visit), !screens && loadScreens(visit)]);
}

async function loadCounts(visit: StoreVisit): Promise<void> {
  const { frame, cache, shopId } = visit;
  const answer = await frame.ask(cache.load('organizerHub', '/organizer/hub'), 'events');
  if (!answer) return;
  const found = broughtBy(answer, OrganizerHubRecord);
  if (found) known(visit).events = found.events.filter((event) => event.shopId === shopId);
  else cache.invalidate('organizerHub');
}

export async function loadSeries(visit: StoreVisit): Promise<void> {
  const answer = await visit.frame.ask(visit.api('GET', shopPath(visit.shopId, 'series')), 'series');
  if (!answer) return;
  known(visit).series = Array.isArray(answer.data)
    ? (broughtBy(answer, list(EventSeries)) ?? 'failed')
    : 'failed';
}

async function loadScreens(visit: StoreVisit): Promise<void> {
  if (!can(visit.viewerCan, 'screens.manage')) return;
  const found = await loadShopScreens(visit, true);
  if (found) known(visit).screens = found.screens;
}

/** Loads the next page of past events. */
export async function loadPast(visit: StoreVisit): Promise<void> {
  const { past } = known(visit);
  const { state, cursor } = past;
  if (state === 'loading' || state === 'hidden' || (past.pages > 0 && !cursor)) return;
  past.state = 'loading';
  const query = cursor ? `?cursor=${encodeURIComponent(cursor)}` : '';
  const answer = await visit.frame.ask(visit.api('GET', shopPath(visit.shopId, 'past-events') + query));
  // `past` has been replaced, because events have changed since: ignore the answer.
  if (!answer || known(visit).past !== past) return;
  const found = broughtBy(answer, PastEventsAnswer);
  if (!found) {
    past.state = answer.status === 403 ? 'hidden' : 'error';
    return;
  }
  const seen = new Set(past.events.map(({ id }) => id));
  const added = found.events
    .filter(({ id }) => !seen.has(id))
    .map(({ registrations: { going }, ...event }) => ({
      ...event,
      counts: { going: going ?? 0, ...(going !== undefined && { approved: going }) },
    }));
  Object.assign(past, {
    state: 'ok',
    events: [...past.events, ...added],
    cursor: found.nextCursor || null,
    pages: past.pages + 1,
  });
}

/** Reloads everything that depends on events, including previews of TVs. */
export async function eventsChanged(visit: StoreVisit): Promise<void> {
  visit.cache.invalidate('organizerHub');
  forgetShown(visit);
  await visit.refreshShop();
  forgetEvents(visit);
  if (visit.alive()) await visit.refresh();
}

/** Makes the next `load` of the page request the events again. */
export function forgetEvents(visit: StoreVisit): void {
  Object.assign(known(visit), { events: null, series: null, past: noPast() });
}

interface Sources {
  ofShop: readonly ShopEventSummary[];
  ofHub: readonly HubEvent[] | null;
  past: readonly ShopEventSummary[];
}

/** Cached, because a shop can have thousands of events and each redraw needs them. */
const merged = kept((_: StoreVisit) => ({ sources: null as Sources | null, all: [] as ListedEvent[] }));

/** All known events without duplicates, soonest first. */
export function allEvents(visit: StoreVisit): readonly ListedEvent[] {
  const { events: ofHub, past } = known(visit);
  const sources = { ofShop: visit.shop.events, ofHub, past: past.events };
  const last = merged(visit);
  const isSame =
    last.sources?.ofShop === sources.ofShop &&
    last.sources.ofHub === sources.ofHub &&
    last.sources.past === sources.past;
  if (!isSame) Object.assign(last, { sources, all: merge(sources) });
  return last.all;
}

function merge({ ofShop, ofHub, past }: Sources): ListedEvent[] {
  const counted = new Map((ofHub ?? []).map((event) => [event.id, event]));
  const all = new Map<string, ListedEvent>();
  for (const event of [...ofShop, ...counted.values(), ...past]) {
    if (!event.id || all.has(event.id)) continue;
    const more = counted.get(event.id);
    for (const listed of listedEvent(more ? withCounts(event, more) : event)) all.set(event.id, listed);
  }
  return sortedBy([...all.values()], (a, b) => a.startMs - b.startMs);
}

/** Empty if the event has no valid date. */
function listedEvent(event: ShopEventSummary): ListedEvent[] {
  const startMs = epochMsOrNull(event.startDate);
  if (startMs === null) return [];
  const endMs = epochMsOrNull(event.endDate || null) ?? startMs + EVENT_DEFAULT_LENGTH_MS;
  return [{ ...event, tournament: tournamentOf(event), startMs, endMs }];
}

function withCounts(event: ShopEventSummary, more: HubEvent) {
  return {
    ...event,
    capacity: more.capacity,
    counts: more.counts,
    endDate: more.endDate ?? event.endDate,
    eventType: event.eventType ?? more.eventType,
    requireApproval: more.requireApproval || event.requireApproval,
  };
}

export function upcomingEvents(visit: StoreVisit, now: number): ListedEvent[] {
  return allEvents(visit).filter(({ endMs }) => endMs >= now);
}

/** The past events loaded so far. */
export function pastEvents(visit: StoreVisit): ListedEvent[] {
  return known(visit).past.events.flatMap(listedEvent);
}

/** Number of sign-ups, including those that await approval but not the waitlist. Null if unknown. */
export function signedUp({ counts }: ListedEvent): number | null {
  const { pending, approved, checked_in: checkedIn } = counts;
  const told = [pending, approved, checkedIn].filter((count) => count !== undefined);
  return told.length > 0 ? told.reduce((sum, count) => sum + count) : null;
}
