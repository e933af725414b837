import type { FeedEvent, LocalEvent } from '#shared/api/home-feed';
import { formatEventWhen } from '#shared/events/event-when';
import { dateHere } from '#shared/lib/dates';
import { capitalize } from '#shared/lib/texts';
import { resolveEventTimeZone } from '#shared/times/zones';

/** The day of an event in its own time zone: "Jan 5". "" without a valid start time. */
export function eventDayLabel({ startsAt, timeZone }: FeedEvent | LocalEvent): string {
  const day = formatEventWhen(startsAt, null, resolveEventTimeZone(timeZone), 'block');
  return day ? `${capitalize(day.month.toLowerCase())} ${day.day}` : '';
}

/** The day of a date or time in the viewer's time zone. "" for an invalid one. */
export function shortDateLabel(published: string | undefined): string {
  return dateHere(published)?.toLocaleDateString(undefined, { month: 'short', day: 'numeric' }) ?? '';
}
