import { epochMsOrNull, HOUR_MS } from '#shared/lib/dates';

/** Assumed duration of events without an end. */
export const EVENT_DEFAULT_LENGTH_MS = 3 * HOUR_MS;
/** Maximum time that an event is shown after its start, even if it lasts longer. */
export const EVENT_DISPLAY_WINDOW_MS = 72 * HOUR_MS;

/** The date filters for lists of events. */
export const DATE_RANGES = [
  { id: 'today', label: 'Today' },
  { id: 'week', label: 'This Week' },
  { id: 'month', label: 'This Month' },
  { id: 'all', label: 'All Upcoming' },
] as const;

/** Whether an event should be listed: until its end, but no longer than `EVENT_DISPLAY_WINDOW_MS`. */
export function isEventDisplayable(
  event: { startDate?: unknown; endDate?: unknown } | null | undefined,
  now: Date | number,
): boolean {
  const start = epochMsOrNull(event?.startDate);
  const time = epochMsOrNull(now);
  if (start === null || time === null || time >= start + EVENT_DISPLAY_WINDOW_MS) return false;
  const end = event?.endDate ? epochMsOrNull(event.endDate) : start + EVENT_DEFAULT_LENGTH_MS;
  return end !== null && time <= end;
}

/** The period of a date filter, in the viewer's time zone. `to` is null if it has no end. */
export function dateRangeFor(range: unknown, now: Date): { from: Date; to: Date | null } {
  const [year, month, day] = [now.getFullYear(), now.getMonth(), now.getDate()];
  const from = new Date(year, month, day);
  const until = (endMonth: number, endDay: number) => new Date(year, endMonth, endDay, 23, 59, 59, 999);
  switch (range) {
    case 'today':
      return { from, to: until(month, day) };
    case 'week':
      return { from, to: until(month, day + 6) };
    case 'month':
      return { from, to: until(month + 1, 0) };
    default:
      return { from: now, to: null };
  }
}
