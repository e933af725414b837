/*
 * Builds the event queries for the list and the calendar and sends reactions. `findEvents` asks
 * for a single page, whereas `findMonth` keeps asking until a month is complete or the page limit
 * is reached. Both describe the criteria through `queryOf` and send them through `search`, which
 * leaves out whatever has no value.
 */
import {
  type EventReaction,
  EventReactionAnswer,
  EventSearchAnswer,
  type FoundEvent,
} from '#shared/api/shop-events';
import {
  calendarFetchWindow,
  EVENTS_PAGE_SIZE,
  hasMoreEventPages,
  type MonthReference,
} from '#shared/events/calendar';
import { dateRangeFor } from '#shared/events/event-lists';
import { serviceNow } from '#shared/lib/now';
import { callService } from '../../core/api/call-service';
import { jsonRequest } from '../../core/api/json-request';
import type { AreaCenter } from '../../play/arena/local-area';

const EVENTS_DIRECTORY_PAGE_SIZE = 20;

/** The search criteria shared by list, map and calendar. */
export interface EventSearch {
  q: string;
  zip: string;
  game: string;
  type: string;
  origin: AreaCenter | null;
  /** Miles around the origin; null for any distance. */
  radius: number | null;
}

type Query = Readonly<Record<string, string | number | false | null | undefined>>;

function search(query: Query, signal: AbortSignal): Promise<EventSearchAnswer> {
  // Drops empty strings, false, null and undefined but keeps 0, so callers can write conditions
  // straight into a query. For example, page 1 with an empty `q` and a false `sort` becomes
  // "page=1".
  const given = Object.entries(query).flatMap(([name, value]) =>
    value === '' || value === false || value === null || value === undefined ? [] : [[name, String(value)]],
  );
  return callService(`/api/events?${new URLSearchParams(given)}`, EventSearchAnswer, { signal });
}

/**
 * A radius means nothing without a center: with no origin, `origin && radius` is null, and
 * `search` drops it together with `lat` and `lng`.
 */
const queryOf = ({ q, zip, game, type, origin, radius }: EventSearch) => ({
  q,
  zip,
  lat: origin?.lat,
  lng: origin?.lng,
  radius: origin && radius,
  game,
  type,
});

interface ListPage {
  page: number;
  /** One of `DATE_RANGES`. */
  datePreset: string;
  /**
   * False sends no `sort` parameter at all.
   */
  isByDate: boolean;
}

export function findEvents(
  wanted: EventSearch,
  { page, datePreset, isByDate }: ListPage,
  signal: AbortSignal,
): Promise<EventSearchAnswer> {
  // `to` can be undefined for a range without an end, and the query then has no upper limit.
  const { from, to } = dateRangeFor(datePreset, new Date(serviceNow()));
  return search(
    {
      page,
      pageSize: EVENTS_DIRECTORY_PAGE_SIZE,
      ...queryOf(wanted),
      sort: isByDate && 'date',
      from: from.toISOString(),
      to: to?.toISOString(),
    },
    signal,
  );
}

/** Loads all events of the weeks shown for a month, page by page up to a limit. */
export async function findMonth(
  wanted: EventSearch,
  month: MonthReference,
  signal: AbortSignal,
): Promise<EventSearchAnswer> {
  const { from, to } = calendarFetchWindow(month, new Date(serviceNow()));
  // The later `zip` replaces the one from `queryOf`: with an origin it is false and so isn't sent,
  // leaving the coordinates as the only place.
  const query = {
    ...queryOf(wanted),
    zip: !wanted.origin && wanted.zip,
    from: from.toISOString(),
    to: to.toISOString(),
  };
  const events: FoundEvent[] = [];
  // The loop has no condition of its own and ends at the return inside. An empty page ends it even
  // if `total` promises more events.
  for (let page = 1; ; page += 1) {
    const answer = await search({ page, pageSize: EVENTS_PAGE_SIZE, ...query }, signal);
    // Stops the paging if the search was aborted while a page was on its way.
    signal.throwIfAborted();
    events.push(...answer.events);
    if (answer.events.length === 0 || !hasMoreEventPages(events.length, answer.total, page)) {
      // `total` and the other fields come from the last page; only the events are gathered from
      // all pages.
      return { ...answer, events };
    }
  }
}

/** Adds or removes the player's reaction to an event. */
export function reactToEvent(
  eventId: string,
  kind: EventReaction,
  on: boolean,
): Promise<EventReactionAnswer> {
  const path = `/api/events/${encodeURIComponent(eventId)}/reactions`;
  return on
    ? callService(path, EventReactionAnswer, jsonRequest('POST', { kind }))
    : callService(`${path}/${kind}`, EventReactionAnswer, { method: 'DELETE' });
}
