import type { FeedEvent } from '#shared/api/home-feed';

const DEFAULT_ZONE = 'America/Chicago';

const MONTH_AND_DAY = { month: 'short', day: 'numeric' } as const;

/** The day on which the event begins where it takes place, as in "Jan 5"; "" when it has no time. */
export function eventDayLabel({ startsAt, timeZone = DEFAULT_ZONE }: FeedEvent): string {
  const start = new Date(startsAt);
  if (Number.isNaN(start.getTime())) return '';
  try {
    return start.toLocaleDateString('en-US', { ...MONTH_AND_DAY, timeZone });
  } catch {
    return start.toLocaleDateString('en-US', { ...MONTH_AND_DAY, timeZone: DEFAULT_ZONE });
  }
}

/** The day here; "" for what is no time. */
export function shortDateLabel(instant: string | undefined): string {
  const date = new Date(instant ?? Number.NaN);
  return Number.isNaN(date.getTime()) ? '' : date.toLocaleDateString(undefined, MONTH_AND_DAY);
}
