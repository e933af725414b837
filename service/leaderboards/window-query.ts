import type { Context } from 'hono';
import { isOneOf } from '#shared/lib/records';
import { STATS_WINDOWS, type StatsWindow } from '#shared/stats/measures';

/** The time window in the query; all time by default. */
export function windowOf(c: Context): StatsWindow {
  const window = c.req.query('window');
  return isOneOf(STATS_WINDOWS, window) ? window : 'all';
}
