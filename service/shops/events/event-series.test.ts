/*
 * Tests repeating events, first the pure date calculation and then the series API on a test
 * service with a clock that can be moved. `bingo` creates a weekly series and returns helpers, of
 * which `dates` fetches the shop's page anew at each call. The tests move the clock and compare
 * these lists before and after, so they cover which events get created, which are kept and which
 * are never created again.
 */
import { expect, test } from 'vitest';
import { EventSeries, type SeriesRule } from '#shared/api/event-series';
import type { ShopEventSummary } from '#shared/api/shop-events';
import { DAY_MS } from '#shared/lib/dates';
import { read } from '#shared/lib/reading';
import { utcToZonedWall, zonedWallToUtc } from '#shared/times/wall-times';
import { DEFAULT_SHOP_TIMEZONE } from '#shared/times/zones';
import { clock } from '../../core/clock';
import { signInAs, startTestService } from '../../testing/visitors';
import { seriesDays } from './series-dates';

const LANTERN = '/api/shops/crooked-lantern';
const ZONE = DEFAULT_SHOP_TIMEZONE;

/**
 * Weekdays count from Sunday as 0, so 5 is Friday.
 */
const MONTHLY = { freq: 'monthly_nth', interval: 1, weekday: 5, time: '19:00' } as const;

// 2030-03-01 is a Friday. March 2030 has five Fridays and April has four, so the last Friday can't
// be confused with a fixed fourth or fifth one.
test.each<[string, SeriesRule, string[]]>([
  [
    'every second week',
    { freq: 'weekly', interval: 2, weekday: 5, time: '19:00' },
    ['2030-03-01', '2030-03-15', '2030-03-29', '2030-04-12', '2030-04-26'],
  ],
  ['the first Friday', { ...MONTHLY, nth: 1 }, ['2030-03-01', '2030-04-05']],
  ['the last Friday', { ...MONTHLY, nth: -1 }, ['2030-03-29', '2030-04-26']],
])('a series of %s', (_, rule, days) => {
  expect(seriesDays(rule, '2030-03-01', '2030-03-01', '2030-04-30')).toEqual(days);
});

/** Creates a weekly series at a shop, by default from tomorrow on. */
async function bingo({ startsInDays = 1 } = {}) {
  const service = await startTestService();
  const lou = signInAs(service, 'LastCallLou');
  const first = new Date(service.use(clock).now().getTime() + startsInDays * DAY_MS);
  // The day is taken in the shop's zone, because the UTC date of the same moment can be a day off.
  // The weekday below must belong to this local day, or the rule and `startsOn` would disagree.
  const day = utcToZonedWall(first, ZONE)?.date ?? '';
  const rule = {
    freq: 'weekly',
    interval: 1,
    weekday: new Date(day).getUTCDay(),
    time: '19:00',
    durationMinutes: 180,
  };
  const template = { title: 'Bingo', games: ['Other Board Games'], capacity: 8 };
  const startsOn = zonedWallToUtc(`${day}T19:00`, ZONE);
  const { body } = await lou.call(`POST ${LANTERN}/series`, { rule, template, startsOn });
  // Reading the answer with the schema must return it unchanged, which fails if the schema drops
  // or converts a field.
  const { output } = read(EventSeries, body);
  expect(output).toEqual(body);
  return {
    service,
    lou,
    rule,
    template,
    path: `${LANTERN}/series/${body.id}` as const,
    // Sorts by start, so that tests can rely on positions. Start times are compared as text.
    async dates(): Promise<ShopEventSummary[]> {
      const { events } = (await lou.call(`GET ${LANTERN}`)).body;
      return events
        .filter((event: ShopEventSummary) => event.seriesId === body.id)
        .sort((a: ShopEventSummary, b: ShopEventSummary) => a.startDate.localeCompare(b.startDate));
    },
  };
}

test('a series has events for the next eight weeks, at the same local time despite daylight saving time', async () => {
  const { service, ...series } = await bingo();
  expect(await series.dates()).toHaveLength(8);
  // 200 days are more than 28 weeks. Starting from 8 events, more than 30 can only be reached if
  // the series keeps adding them as time passes.
  service.use(clock).advance(200 * DAY_MS);
  const dates = await series.dates();
  expect(dates.length).toBeGreaterThan(30);
  // The set collapses equal times, so one event shifted by an hour would add a second entry and
  // fail the test.
  expect(new Set(dates.map(({ startDate }) => utcToZonedWall(startDate, ZONE)?.time))).toEqual(
    new Set(['19:00']),
  );
});

test('a series that starts far in the future gets its first events at once, and more only after its start', async () => {
  const { service, ...series } = await bingo({ startsInDays: 100 });
  const planned = await series.dates();
  expect(planned).toHaveLength(8);
  // The series starts in 100 days, so after 90 it still lies ahead and the same eight events must
  // come back.
  service.use(clock).advance(90 * DAY_MS);
  expect(await series.dates()).toEqual(planned);
});

test("dates that were skipped, moved or cancelled aren't created again", async () => {
  const { service, lou, ...series } = await bingo();
  const [first, second, third, fourth] = await series.dates();
  const skip = (occurrenceStart = '') => lou.call(`POST ${series.path}/skip`, { occurrenceStart });
  expect((await skip(first?.startDate)).status).toBe(204);
  // This time isn't one of the series' dates, so there is nothing to skip.
  expect((await skip('2020-01-01T00:00:00Z')).body.error).toBe('invalid_occurrence');

  // One day later is a weekday on which the rule has no event, so the moved event no longer
  // matches its original date.
  const moved = utcToZonedWall(new Date(Date.parse(second?.startDate ?? '') + DAY_MS), ZONE)?.date;
  await lou.call(`PATCH ${LANTERN}/events/${second?.id}`, {
    startLocal: `${moved}T19:00`,
    endLocal: `${moved}T22:00`,
  });
  // A date that was moved still takes place, so it can't be skipped any more.
  expect((await skip(second?.startDate)).body.error).toBe('invalid_occurrence');
  await lou.call(`DELETE ${LANTERN}/events/${third?.id}`);
  service.use(clock).advance(DAY_MS);
  // Moving the clock gives the series a reason to plan again. Comparing ids shows that the skipped
  // first and deleted third dates stay away, and that the second is still the same event rather
  // than a new one.
  expect((await series.dates()).slice(0, 2).map(({ id }) => id)).toEqual([second?.id, fourth?.id]);
});

test('changing a series updates its events without sign-ups', async () => {
  const { service, lou, ...series } = await bingo();
  const [first, second] = await series.dates();
  await signInAs(service, 'NewtAtDawn').call(`POST ${LANTERN}/events/${first?.id}/register`, {
    displayName: 'Newt',
  });
  // A sign-up protects the date: skipping it is refused, and the series change below must leave it
  // alone too.
  const occurrenceStart = first?.startDate;
  expect((await lou.call(`POST ${series.path}/skip`, { occurrenceStart })).body.error).toBe(
    'has_registrations',
  );

  const template = { ...series.template, title: 'Late Bingo' };
  await lou.call(`PATCH ${series.path}`, { rule: { ...series.rule, time: '20:00' }, template });
  const dates = await series.dates();
  expect(dates).toHaveLength(8);
  // The first event keeps its old title and 19:00 start; only its count has changed. The second
  // has the same id as before, so it was updated in place and not replaced.
  expect(dates[0]).toEqual({ ...first, counts: { going: 1 } });
  expect(dates[1]).toMatchObject({ id: second?.id, title: 'Late Bingo' });
  expect(utcToZonedWall(dates[1]?.startDate, ZONE)?.time).toBe('20:00');
});
