import type { SeriesRule } from '#shared/api/event-series';
import { DAY_MS } from '#shared/lib/dates';
import { clamp } from '#shared/lib/numbers';

/** So many are looked at, and no more: whoever made the series says when it began. */
const DAYS_MAX = 100;

/** The days between two others ("2030-08-05") on which a series takes place that began on the first one. */
export function seriesDays(rule: SeriesRule, first: string, from: string, to: string): string[] {
  const start = Date.parse(first);
  const earliest = Math.max(start, Date.parse(from));
  const count = Math.floor((Date.parse(to) - earliest) / DAY_MS) + 1;
  return Array.from({ length: clamp(count, 0, DAYS_MAX) }, (_, index) => new Date(earliest + index * DAY_MS))
    .filter(
      (day) => day.getUTCDay() === rule.weekday && isItsTurn(rule, day, (day.getTime() - start) / DAY_MS),
    )
    .map((day) => day.toISOString().slice(0, 10));
}

/** Whether the series takes place on this one of its weekdays. */
function isItsTurn({ freq, interval, nth = 1 }: SeriesRule, day: Date, sinceFirst: number): boolean {
  if (freq === 'weekly') return Math.floor(sinceFirst / 7) % interval === 0;
  const inAWeek = new Date(day.getTime() + 7 * DAY_MS);
  return nth === -1 ? inAWeek.getUTCMonth() !== day.getUTCMonth() : Math.ceil(day.getUTCDate() / 7) === nth;
}
