import { formatEventWhen } from '#shared/events/event-when';
import { capitalize } from '#shared/lib/texts';
import { viewerTimeZone } from '#shared/times/zones';

/**
 * By whose clocks an event begins: those of its place. A house has none, so there they are the viewer's; null stands for
 * those of shops that don't say theirs.
 */
export function placeTimeZone(source: 'shop' | 'house', timeZone?: string | null): string | null {
  return timeZone || (source === 'house' ? viewerTimeZone() : null);
}

interface DatedEvent {
  startsAt: string;
  timeZone?: string | null;
}

/** The day on which the event begins where it takes place, as in "Jan 5"; "" when it has no time. */
export function eventDayLabel({ startsAt, timeZone }: DatedEvent): string {
  const day = formatEventWhen(startsAt, null, timeZone, 'block');
  return day ? `${capitalize(day.month.toLowerCase())} ${day.day}` : '';
}

/** The day here; "" for what is no time. */
export function shortDateLabel(instant: string | undefined): string {
  const date = new Date(instant ?? Number.NaN);
  return Number.isNaN(date.getTime())
    ? ''
    : date.toLocaleDateString(undefined, { month: 'short', day: 'numeric' });
}
