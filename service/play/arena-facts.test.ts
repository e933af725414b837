/*
 * Checks that the platform statistics assign an event to a month by the event's own time zone, by
 * moving one sample event and comparing the counts.
 */
import { expect, test } from 'vitest';
import { DAY_MS } from '#shared/lib/dates';
import { dayIn, zonedWallToUtc } from '#shared/times/wall-times';
import { eventTimeZone } from '#shared/times/zones';
import { clock } from '../core/clock';
import { shopBook } from '../shops/shop-book';
import { caller, startTestService } from '../testing/visitors';

test('an event on the last evening of a month counts for that month in its own time zone', async () => {
  const service = await startTestService();
  const { publicEvents } = service.use(shopBook);
  const [event] = publicEvents();
  if (!event) throw new Error('The sample data must contain a public event');
  const zone = eventTimeZone(event, event.shop);
  const today = dayIn(zone, service.use(clock).now());
  // The first of a month plus 32 days always falls in the next month: February 1 leads to March 4
  // or 5.
  const next = new Date(Date.parse(`${today.slice(0, 7)}-01`) + 32 * DAY_MS);
  const monthEnd = new Date(Date.parse(`${next.toISOString().slice(0, 7)}-01`) - DAY_MS);
  const lastDay = monthEnd.toISOString().slice(0, 10);
  const count = async (start: string) => {
    // Changes the service's own event object, so the next request sees the new date.
    event.startDate = zonedWallToUtc(start, zone) ?? '';
    return (await caller(service)('GET /api/stats/platform')).body.eventsThisMonth;
  };
  expect(await count(`${lastDay}T23:30`)).toBe((await count('2020-01-01T12:00')) + 1);
});
