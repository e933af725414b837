/*
 * Draws whole screens with `renderDisplay` and checks pieces of the resulting markup, so the
 * templates, the calendar and the event filters are tested together. `screen` builds a minimal
 * model, `part` cuts out one block and `texts` reduces it to its visible words, separated by bars.
 * Times and dates are fixed, so the results don't depend on the day of the run.
 */
import { expect, test } from 'vitest';
import { renderDisplay } from '../render-display';

/** Five weeks from Sunday, 30 November 2025. The day at `todayIndex` is today. */
const monthAt = (todayIndex: number) =>
  Array.from({ length: 35 }, (_, index) => {
    // Day numbers past 30 roll over into December, so index 3 is 2025-12-03.
    const d = new Date(Date.UTC(2025, 10, 30 + index)).toISOString().slice(0, 10);
    return { d, dw: index % 7, inMonth: d.startsWith('2025-12'), today: index === todayIndex };
  });
const screen = (layout: string, more: object) => ({
  view: { layout },
  shop: { name: 'Shop', tz: 'Europe/Berlin' },
  ...more,
});
/**
 * Gives "" if the block isn't on the screen, so a missing block fails the expectation on its text.
 */
const part = (markup: string, block: string) =>
  markup.split(`sd-blk ${block}`)[1]?.split('</section>')[0] ?? '';
const texts = (markup: string) => markup.replace(/<[^>]*>/g, '|').replace(/\|+/g, '|');

test('the clock shows the time in the shop, and is left out without a current time', () => {
  const noon = Date.UTC(2025, 11, 3, 12, 5);
  // Berlin is one hour ahead of UTC in December, so 12:05 UTC reads 1:05 PM.
  expect(texts(part(renderDisplay(screen('D', {}), { now: noon }), 'sd-b-clock'))).toContain(
    '|1:05 PM|Wednesday, December 3|',
  );
  expect(texts(part(renderDisplay(screen('D', {})), 'sd-b-clock'))).toContain('|Shop|');
});

test("an event's date decides whether it is today, or its weekday if there is no month", () => {
  // `date` and `day` disagree on purpose: the date is today in `monthAt(3)`, while `day` says in
  // two days.
  const events = [{ title: 'Draft', date: '2025-12-03', day: 2, time: '7:00 PM' }];
  const agenda = (more: object) =>
    texts(part(renderDisplay(screen('D', { events, ...more })), 'sd-b-agenda'));
  expect(agenda({ month: monthAt(3) })).toMatch(/Tonight\|7 PM\|Draft\|Next 3 days\|Nothing else scheduled/);
  expect(agenda({})).toMatch(/Open play tonight\|Next 3 days\|7 PM\|Draft/);
});

test.each([
  ['landscape', 2, '+2 more'],
  ['portrait', 3, '+1 more'],
])('in %s a day with four events shows %i and %s', (orientation, shown, more) => {
  const events = Array(4).fill({ title: 'Draft', date: '2025-12-03' });
  const wall = renderDisplay(screen('D', { events, month: monthAt(3), screen: { orientation } }));
  expect(part(wall, 'sd-b-monthgrid').match(/sd-mc /g)).toHaveLength(shown);
  expect(wall).toContain(more);
});

test('the number of events is for this month, and the small calendar shows the next one', () => {
  // Only the first counts: 30 November is in the grid but outside the month, and 2 January isn't
  // in the grid.
  const events = [{ date: '2025-12-03' }, { date: '2025-11-30' }, { date: '2026-01-02' }];
  const band = part(renderDisplay(screen('E', { events, month: monthAt(3) })), 'sd-b-band');
  expect(texts(band)).toContain('|December|1|event this month|January|S|M|T|W|T|F|S|1|2|');
  // 1 January 2026 is a Thursday, which leaves four empty cells from Sunday to Wednesday.
  expect(band.match(/<i><\/i>/g)).toHaveLength(4);
  expect(band.match(/sd-mnd/g)).toHaveLength(31);
});

test('the dashboard features the current event and lists the first five games', () => {
  const games = ['MTG', 'LORCANA', 'OTHER', 'KAPOW', 'UNMATCHED', 'STARGRAVE', 'MTG'];
  const events = games.map((game, day) => ({ game, day, title: `On day ${day}`, live: day === 4 }));
  const markup = renderDisplay(screen('G', { events }));
  expect(texts(part(markup, 'sd-b-feat'))).toContain('|Happening now|On day 4|');
  const names = [...markup.matchAll(/sd-wgn sd-g-[\w-]+">([^<]*)</g)].map(([, name]) => name);
  expect(names).toEqual(['mtg', 'lorcana', 'Other', 'kapow', 'unmatched']);
});
