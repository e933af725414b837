/*
 * Gathers what the event list and the calendar show, and keeps it in `known` for the visit.
 * `loadEvents` asks for counts, series and screens side by side, while `loadPast` adds one page of
 * past events per call. `allEvents` merges the shop's own record with both, and `upcomingEvents`
 * filters and sorts that result. After a change, `eventsChanged` must drop the cached answers and
 * the kept state before it refreshes, or old data would be merged in again.
 */
import { EventSeries } from '#shared/api/event-series';
import { type HubEvent, OrganizerHubRecord } from '#shared/api/organizer-hub';
import { type ScreenRecord, ScreensAnswer } from '#shared/api/screens';
import { PastEventsAnswer, type ShopEventSummary } from '#shared/api/shop-events';
import { EVENT_DEFAULT_LENGTH_MS } from '#shared/events/event-lists';
import { epochMsOrNull, toEpochMs } from '#shared/lib/dates';
import { finiteOrNull } from '#shared/lib/numbers';
import { list } from '#shared/lib/reading';
import { sortedBy } from '#shared/lib/sorting';
import { sumOf } from '#shared/stats/measures';
import type { HubVisit } from '#shared/storehub-ui/hub-page';
import { can } from '#shared/storehub-ui/kit/rights';
import { broughtBy } from '#shared/ui/page-module/host-api';
import { kept } from '#shared/ui/page-module/kept';

/** An event of the shop, with all that the staff is told of it. */
export interface ListedEvent extends ShopEventSummary {
  /**
   * Laid on by `withCounts` from the organizer hub's record, so it can be missing for an event
   * that isn't listed there.
   */
  requireApproval?: boolean;
}

/** What is over comes page by page. */
interface Past {
  /**
   * 'hidden' follows a 403 and stops further loading; after 'error' the same page can be asked for
   * again.
   */
  state: 'idle' | 'loading' | 'ok' | 'error' | 'hidden';
  events: ListedEvent[];
  /** Of the next page; null after the last. */
  cursor: string | null;
  /**
   * Tells "nothing loaded yet" from "last page reached", since `cursor` is null in both cases.
   */
  pages: number;
}

/**
 * Makes a new object each time, because `loadPast` changes it in place and recognizes a reset by
 * its identity.
 */
const noPast = (): Past => ({ state: 'idle', events: [], cursor: null, pages: 0 });

/** What the list and the calendar know beyond the shop's own record. Null until it has come. */
export const known = kept((_: HubVisit) => ({
  events: null as HubEvent[] | null,
  series: null as EventSeries[] | 'failed' | null,
  screens: null as ScreenRecord[] | null,
  past: noPast(),
}));

/**
 * Only the shop's id is encoded here. Whoever calls must encode the variable parts of `path`, as
 * `eventPath` does.
 */
export function shopPath({ shopId }: HubVisit, path: string): string {
  return `/shops/${encodeURIComponent(shopId)}/${path}`;
}

export function eventPath(visit: HubVisit, id: string): string {
  return shopPath(visit, `events/${encodeURIComponent(id)}`);
}

/**
 * Series and screens are asked for only while they are null. A series that 'failed' counts as
 * there, so this doesn't ask for it again until `eventsChanged` clears it.
 */
export async function loadEvents(visit: HubVisit): Promise<void> {
  const { series, screens } = known(visit);
  await Promise.all([loadCounts(visit), !series && loadSeries(visit), !screens && loadScreens(visit)]);
}

async function loadCounts(visit: HubVisit): Promise<void> {
  const { frame, cache, shopId } = visit;
  const answer = await frame.ask(cache.load('organizerHub', '/organizer/hub'), 'events');
  if (!answer) return;
  const found = broughtBy(answer, OrganizerHubRecord);
  // The answer can hold events of other shops, which are left out. If it can't be read, the cached
  // answer is dropped and the events known before stay.
  if (found) known(visit).events = found.events.filter((event) => event.shopId === shopId);
  else cache.invalidate('organizerHub');
}

export async function loadSeries(visit: HubVisit): Promise<void> {
  const answer = await visit.frame.ask(visit.api('GET', shopPath(visit, 'series')), 'series');
  if (!answer) return;
  // Anything but a readable array becomes 'failed', which keeps a failure apart from null, "not
  // come yet".
  known(visit).series = Array.isArray(answer.data)
    ? (broughtBy(answer, list(EventSeries)) ?? 'failed')
    : 'failed';
}

async function loadScreens(visit: HubVisit): Promise<void> {
  const { frame, cache, viewerCan } = visit;
  // Without this right nothing is requested, and `screens` stays null.
  if (!can(viewerCan, 'screens.manage')) return;
  const answer = await frame.ask(cache.load('screens', shopPath(visit, 'screens')), 'screens');
  if (!answer) return;
  const found = broughtBy(answer, ScreensAnswer);
  if (found) known(visit).screens = found.screens;
  else cache.invalidate('screens');
}

/** Loads the next page of what is over: the first one, as long as there is none. */
export async function loadPast(visit: HubVisit): Promise<void> {
  const { past } = known(visit);
  const { state, cursor } = past;
  // With no pages and no cursor the first page is loaded; with two pages and no cursor there is
  // nothing more to load.
  if (state === 'loading' || state === 'hidden' || (past.pages > 0 && !cursor)) return;
  // Set before the request, so that a second call in the meantime returns at once instead of
  // adding the same page.
  past.state = 'loading';
  const query = cursor ? `?cursor=${encodeURIComponent(cursor)}` : '';
  const answer = await visit.frame.ask(visit.api('GET', shopPath(visit, `past-events${query}`)));
  // Otherwise something was changed since, and all begins anew.
  if (!answer || known(visit).past !== past) return;
  const found = broughtBy(answer, PastEventsAnswer);
  if (!found) {
    past.state = answer.status === 403 ? 'hidden' : 'error';
    return;
  }
  // A page can repeat an event when the list has shifted between two requests; the one already
  // there is kept.
  const seen = new Set(past.events.map(({ id }) => id));
  const added = found.events
    .filter(({ id }) => !seen.has(id))
    .map(({ registrations: { going }, ...event }) => ({ ...event, counts: { going, approved: going } }));
  // Changes the same object that the identity check above compared, so a page is never added to a
  // list that was reset meanwhile.
  Object.assign(past, {
    state: 'ok',
    events: [...past.events, ...added],
    cursor: found.nextCursor || null,
    pages: past.pages + 1,
  });
}

/** Loads anew all that a change of events touches. TVs show them, too. */
export async function eventsChanged(visit: HubVisit): Promise<void> {
  // The cached answers go first, so that the loads that follow don't get them back.
  for (const answers of ['organizerHub', 'summary', 'preview:']) visit.cache.invalidate(answers);
  await visit.refreshShop();
  // The new `past` object also makes a `loadPast` that is still waiting discard its page.
  // `screens` is left as it is.
  Object.assign(known(visit), { events: null, series: null, past: noPast() });
  if (visit.alive()) await visit.refresh();
}

/**
 * Needs a readable start date. `allEvents` leaves out events without one, so its results can be
 * passed here.
 */
export function startOf({ startDate }: ListedEvent): number {
  return toEpochMs(startDate);
}

/**
 * An empty or unreadable end date falls back to the default length after the start.
 */
export function endOf(event: ListedEvent): number {
  return epochMsOrNull(event.endDate || null) ?? startOf(event) + EVENT_DEFAULT_LENGTH_MS;
}

/** All that are known, each once. */
export function allEvents(visit: HubVisit): ListedEvent[] {
  const { events, past } = known(visit);
  const counted = new Map((events ?? []).map((event) => [event.id, event]));
  const all = new Map<string, ListedEvent>();
  // The first one with an id wins: the shop's own record, then the hub's, then past pages. An
  // event that is in the first two keeps the shop's fields and gets the hub's counts through
  // `withCounts`.
  for (const event of [...visit.shop.events, ...counted.values(), ...past.events]) {
    if (all.has(event.id) || epochMsOrNull(event.startDate) === null) continue;
    const more = counted.get(event.id);
    all.set(event.id, more ? withCounts(event, more) : event);
  }
  return [...all.values()];
}

/**
 * The hub's record decides capacity, counts and approval. Its end date is preferred too, but its
 * event type only fills a gap.
 */
function withCounts(event: ListedEvent, more: HubEvent): ListedEvent {
  return {
    ...event,
    capacity: more.capacity,
    counts: more.counts,
    endDate: more.endDate ?? event.endDate,
    eventType: event.eventType ?? more.eventType,
    requireApproval: more.requireApproval,
  };
}

export function upcomingEvents(visit: HubVisit, now: number): ListedEvent[] {
  // An event that is still running counts as upcoming: it is the end that is compared with `now`,
  // not the start.
  return sortedBy(
    allEvents(visit).filter((event) => endOf(event) >= now),
    (a, b) => startOf(a) - startOf(b),
  );
}

/** How many have a seat, or ask for one; null where nobody says. Who waits for a seat doesn't count. */
export function signedUp({ counts }: ListedEvent): number | null {
  // Missing, non-finite and negative counts are dropped: pending 2, approved 5 and checked_in -1
  // give 7. With none left the result is null, not 0.
  const given = [counts.pending, counts.approved, counts.checked_in]
    .map(finiteOrNull)
    .filter((count) => count !== null && count >= 0);
  return given.length > 0 ? sumOf(given.map((count) => Math.floor(count ?? 0))) : null;
}
