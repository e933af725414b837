import type { FeedEvent, LocalEvent } from '#shared/api/home-feed';
import { formatEventWhen } from '#shared/events/event-when';
import { dateHere } from '#shared/lib/dates';
import { capitalize } from '#shared/lib/texts';
import { resolveEventTimeZone } from '#shared/times/zones';

/** The day on which the event begins where it takes place, as in "Jan 5"; "" when it has no time. */
export function eventDayLabel({ startsAt, timeZone }: FeedEvent | LocalEvent): string {
  const day = formatEventWhen(startsAt, null, resolveEventTimeZone(timeZone), 'block');
  return day ? `${capitalize(day.month.toLowerCase())} ${day.day}` : '';
}

/** The day here, or the one that it is everywhere; "" for what is neither. */
export function shortDateLabel(published: string | undefined): string {
  return dateHere(published)?.toLocaleDateString(undefined, { month: 'short', day: 'numeric' }) ?? '';
}
