import { epochMsOrNull, HOUR_MS } from '#shared/lib/dates';

/** How long an event without an end is taken to last. */
export const EVENT_DEFAULT_LENGTH_MS = 3 * HOUR_MS;
/** How long after its start an event is shown at most, however long it lasts. */
export const EVENT_DISPLAY_WINDOW_MS = 72 * HOUR_MS;

/** What lists of events can be narrowed to. */
export const DATE_RANGES = [
  { id: 'today', label: 'Today' },
  { id: 'week', label: 'This Week' },
  { id: 'month', label: 'This Month' },
  { id: 'all', label: 'All Upcoming' },
] as const;

/** Whether an event is still worth showing: until it ends, or until it has been running for days. */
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

/** The days of a range as the viewer's calendar has them. A range without an end is open. */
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
