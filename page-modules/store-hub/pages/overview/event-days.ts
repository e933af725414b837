import type { ShopEventSummary } from '#shared/api/shop-events';
import { DAY_MS, epochMsOrNull, HOUR_MS } from '#shared/lib/dates';
import { sortedBy } from '#shared/lib/sorting';
import { type TimeZone, wallMs, zonedParts } from '#shared/times/zones';

/** Days after today. */
const COMING_UP_DAYS = 6;

/** Assumed duration of events without an end. */
const USUAL_MS = 3 * HOUR_MS;

type Times = Pick<ShopEventSummary, 'startDate' | 'endDate'>;

/**
 * Splits the events into those of today that aren't over, and those of the following days. Days are those of `zone`.
 */
export function splitTodayAndComingUp<Event extends Times>(
  events: readonly Event[],
  zone: TimeZone,
  now: number,
): { today: Event[]; comingUp: Event[] } {
  const dayOf = (instant: number) => Math.floor(wallMs(zonedParts(instant, zone)) / DAY_MS);
  const thisDay = dayOf(now);
  const dated = events.flatMap((event) => {
    const start = epochMsOrNull(event.startDate);
    return start === null ? [] : [{ event, start, inDays: dayOf(start) - thisDay }];
  });
  const soonestFirst = sortedBy(dated, (a, b) => a.start - b.start);
  return {
    today: soonestFirst.filter(({ event, inDays }) => inDays === 0 && !isOver(event, now)).map(eventOf),
    comingUp: soonestFirst.filter(({ inDays }) => inDays >= 1 && inDays <= COMING_UP_DAYS).map(eventOf),
  };
}

function eventOf<Event>({ event }: { event: Event }): Event {
  return event;
}

function isOver({ startDate, endDate }: Times, now: number): boolean {
  const end = epochMsOrNull(endDate);
  return end === null ? now - Date.parse(startDate) > USUAL_MS : end < now;
}

/** Whether the event began less than `USUAL_MS` ago. */
export function isLive({ startDate }: Times, now: number): boolean {
  const age = now - Date.parse(startDate);
  return age >= 0 && age < USUAL_MS;
}
