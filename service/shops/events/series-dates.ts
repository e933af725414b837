import type { SeriesRule } from '#shared/api/event-series';
import { DAY_MS } from '#shared/lib/dates';

/** The days of a series from its first one ("2030-08-05") to the last that is asked for. */
export function seriesDays(rule: SeriesRule, first: string, last: string): string[] {
  const start = Date.parse(first);
  const count = Math.max(0, Math.floor((Date.parse(last) - start) / DAY_MS) + 1);
  return Array.from({ length: count }, (_, index) => ({ index, day: new Date(start + index * DAY_MS) }))
    .filter(({ index, day }) => day.getUTCDay() === rule.weekday && isItsTurn(rule, day, index))
    .map(({ day }) => day.toISOString().slice(0, 10));
}

/** Whether the series takes place on this one of its weekdays. */
function isItsTurn({ freq, interval, nth = 1 }: SeriesRule, day: Date, sinceFirst: number): boolean {
  if (freq === 'weekly') return Math.floor(sinceFirst / 7) % interval === 0;
  const inAWeek = new Date(day.getTime() + 7 * DAY_MS);
  return nth === -1 ? inAWeek.getUTCMonth() !== day.getUTCMonth() : Math.ceil(day.getUTCDate() / 7) === nth;
}
