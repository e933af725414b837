import type { SeriesRule } from '#shared/api/event-series';
import { DAY_MS, type Day, daysLater } from '#shared/lib/dates';
import { clamp } from '#shared/lib/numbers';

/** So many are looked at, and no more: whoever made the series says when it began. */
const DAYS_MAX = 100;

/** The days between two others ("2030-08-05") on which a series takes place that began on the first one. */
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

/** Whether the series takes place on this one of its weekdays. */
function isItsTurn({ freq, interval, nth = 1 }: SeriesRule, day: Date, sinceFirst: number): boolean {
  if (freq === 'weekly') return Math.floor(sinceFirst / 7) % interval === 0;
  const inAWeek = new Date(day.getTime() + 7 * DAY_MS);
  return nth === -1 ? inAWeek.getUTCMonth() !== day.getUTCMonth() : Math.ceil(day.getUTCDate() / 7) === nth;
}
