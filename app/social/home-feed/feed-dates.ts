import type { FeedEvent, LocalEvent } from '#shared/api/home-feed';
import { formatEventWhen } from '#shared/events/event-when';
import { dateHere } from '#shared/lib/dates';
import { capitalize } from '#shared/lib/texts';
import { eventTimeZone, type TimeZone } from '#shared/times/zones';

type Zoned = Pick<FeedEvent, 'timeZone'> | Pick<LocalEvent, 'timeZone'>;

/** By whose clocks an event begins: a house has no place, and so none of its own. */
export function feedTimeZone(event: Zoned, source: LocalEvent['source']): TimeZone {
  return eventTimeZone(event, source === 'shop' ? event : null);
}

/** The day on which the event begins where it takes place, as in "Jan 5"; "" when it has no time. */
export function eventDayLabel(startsAt: string, zone: TimeZone): string {
  const day = formatEventWhen(startsAt, null, zone, 'block');
  return day ? `${capitalize(day.month.toLowerCase())} ${day.day}` : '';
}

/** The day here, or the one that it is everywhere; "" for what is neither. */
export function shortDateLabel(published: string | undefined): string {
  return dateHere(published)?.toLocaleDateString(undefined, { month: 'short', day: 'numeric' }) ?? '';
}
