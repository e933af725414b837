import type { SeriesRule } from '#shared/api/event-series';
import { DAY_MS, type Day, daysLater } from '#shared/lib/dates';
import { clamp } from '#shared/lib/numbers';

/**
 * The most days that are checked in one call. The start date comes from a request, so the range could be any length.
 */
const DAYS_MAX = 100;

/** The days from `from` to `to` on which a series that started on `first` takes place. */
export function seriesDays(rule: SeriesRule, first: Day, from: Day, to: Day): Day[] {
  const start = Date.parse(first);
  const earliest = from > first ? from : first;
  const count = (Date.parse(to) - Date.parse(earliest)) / DAY_MS + 1;
  return Array.from({ length: clamp(count, 0, DAYS_MAX) }, (_, index) => daysLater(earliest, index)).filter(
    (day) => {
      const date = new Date(day);
      return date.getUTCDay() === rule.weekday && isItsTurn(rule, date, (date.getTime() - start) / DAY_MS);
    },
  );
}

/** Whether the rule includes this day, which has the right weekday. */
function isItsTurn({ freq, interval, nth = 1 }: SeriesRule, day: Date, sinceFirst: number): boolean {
  if (freq === 'weekly') return Math.floor(sinceFirst / 7) % interval === 0;
  const inAWeek = new Date(day.getTime() + 7 * DAY_MS);
  return nth === -1 ? inAWeek.getUTCMonth() !== day.getUTCMonth() : Math.ceil(day.getUTCDate() / 7) === nth;
}
