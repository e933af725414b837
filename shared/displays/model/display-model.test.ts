/*
 * Feeds incomplete, oversized and malformed data to the functions that read a screen's model, and
 * checks that they fall back to defaults, shorten or drop it instead of throwing. Most cases go
 * through `normalizeDisplayModel`; the filters for image paths and the functions for ads are
 * called directly.
 */
import { expect, test } from 'vitest';
import { normalizeAdSlide, normalizeRotation } from './ad-rotation';
import { normalizeDisplayModel } from './display-model';
import { safeMediaUrl, safeShopImageUrl } from './media-paths';

/**
 * The folder name is followed by 32 lowercase hexadecimal digits, as the media path pattern
 * demands.
 */
const picture = `/uploads/shop-media/shop-1/${'0a'.repeat(16)}.png`;

test.each([undefined, null, 'text', [1]])('%j is read as the screen of an unnamed shop', (model) => {
  const display = normalizeDisplayModel(model);
  expect(display).toMatchObject({ theme: 'neon', layout: 'A', orientation: 'landscape', textSize: 'm' });
  expect(display.shop).toMatchObject({ name: 'Welcome', initials: 'WE' });
  expect(display.blocks.event_list).toEqual({ enabled: true, max: 0 });
  expect(display.week).toHaveLength(7);
  expect([display.month, display.takeover, display.message]).toEqual([null, null, '']);
});

test("list entries that aren't records are dropped, and long lists and texts are cut", () => {
  // Of these 132 entries, the number and the null are dropped first, so the first event kept is a
  // real one. Its day 2.7 is rounded down to 2.
  const events = [1, null, ...Array(130).fill({ title: 'x'.repeat(300), day: 2.7, game: 'OTHER' })];
  const display = normalizeDisplayModel({ events, shop: { name: 42, tz: 'Europe/Berlin/../x' } });
  expect(display.events).toHaveLength(120);
  expect(display.events[0]).toMatchObject({ day: 2, game: '' });
  expect(display.events[0]?.title).toHaveLength(200);
  expect(display.shop).toMatchObject({ name: '42', tz: '' });
});

test('missing names of weekdays are taken from the first event on that day', () => {
  const events = [
    { day: 3, dw: 'Thu', d: '8' },
    { day: '5', dw: 'Sat', d: '10' },
  ];
  // The second entry of `week` is a text, which leaves that day blank instead of looking for an
  // event. The day "5" is a text too, so its event gets day -1 and doesn't name the sixth weekday.
  const { week } = normalizeDisplayModel({ week: [{ dw: 'Mon', d: 5 }, 'Tue'], events });
  expect(week.map(({ dw, d }) => dw + d)).toEqual(['Mon5', '', '', 'Thu8', '', '', '']);
});

test('an incomplete month is ignored', () => {
  // The same date in all cells is enough here, because only the form of each cell and their number
  // are checked, not their sequence.
  const month = Array.from({ length: 35 }, (_, index) => ({ d: '2026-03-01', dw: index % 7 }));
  expect(normalizeDisplayModel({ month }).month).toHaveLength(35);
  expect(normalizeDisplayModel({ month: month.slice(1) }).month).toBeNull();
  // There are 35 cells again, but weekdays end at 6, and one bad cell discards the whole month.
  expect(normalizeDisplayModel({ month: [...month.slice(1), { d: '2026-03-01', dw: 7 }] }).month).toBeNull();
});

test('announcements and releases without content are dropped, and a body alone becomes the title', () => {
  const { announcements, releases } = normalizeDisplayModel({
    announcements: [{ body: 'Late opening' }, {}, { title: 'Sale', body: 'All dice' }],
    releases: [{ date: 'Mar 3' }, { name: 'Box', imageUrl: picture.toUpperCase() }],
  });
  expect(announcements.map(({ title, body }) => [title, body])).toEqual([
    ['Late opening', ''],
    ['Sale', 'All dice'],
  ]);
  // A date without a name isn't a release. The box stays, but its path in capitals doesn't match
  // the pattern, so it loses its picture.
  expect(releases).toEqual([{ name: 'Box', date: '', imageUrl: '' }]);
});

test('missing fields of a tournament get defaults, and a takeover with the mode "auto" is ignored', () => {
  const tournament = {
    timer: { durationMin: 1500, extraTurns: -2, startedAt: '2026-03-01T00:00:00Z', mode: 'sundial' },
    pairings: [{ table: null, a: 'Ana' }, { table: 7 }, { a: 'Ben', result: 'x' }],
  };
  expect(normalizeDisplayModel({ takeover: { mode: 'auto', tournament } }).takeover).toBeNull();
  const { takeover } = normalizeDisplayModel({ takeover: { mode: 'pairings', tournament } });
  // Numbers out of range move to the nearest limit, 1500 minutes to 999 and -2 turns to 0, while
  // an unknown mode becomes "builtin".
  expect(takeover?.tournament.timer).toMatchObject({
    durationMin: 999,
    extraTurns: 0,
    startedAt: Date.UTC(2026, 2, 1),
    mode: 'builtin',
  });
  // A null table is a bye and stays null, the number 7 becomes text, and the third pairing gets
  // its position because it names no table.
  expect(takeover?.tournament.pairings.map(({ table }) => table)).toEqual([null, '7', '3']);
  expect(normalizeDisplayModel({ takeover: { mode: 'break' } }).takeover?.tournament.standings).toEqual([]);
});

// Each row changes one thing: the case of the extension, the host, a query, the folder or the
// length of the name.
test.each([
  [safeMediaUrl, picture, true],
  [safeMediaUrl, picture.replace('.png', '.PNG'), false],
  [safeMediaUrl, `https://elsewhere.example${picture}`, false],
  [safeMediaUrl, `${picture}?x`, false],
  [safeMediaUrl, picture.replace('shop-1', '..'), false],
  [safeShopImageUrl, '/uploads/shops/logo_1.webp', true],
  [safeShopImageUrl, `/uploads/shops/${'a'.repeat(121)}.webp`, false],
  [safeShopImageUrl, '/uploads/shops/../x.webp', false],
])('%o accepts %s: %s', (filter, path, passes) => {
  expect(filter(path)).toBe(passes ? path : '');
});

test('invalid ads and rotations are ignored', () => {
  // The short form of a color isn't accepted and gives black. The width 70.6 is rounded to 71,
  // then limited to 64.
  expect(
    normalizeAdSlide({ url: picture, borderColor: '#fff', borderWidth: 70.6, depth: 'x', fit: 'y' }),
  ).toEqual({ url: picture, borderColor: '#000000', borderWidth: 64, depth: 'none', fit: 'contain' });
  // The picture is in 16th place. The list is cut to 15 before invalid slides are removed, so it's
  // lost here, and kept once one empty slide is taken away.
  const slides = [...Array(15).fill({}), { url: picture }];
  expect(normalizeRotation({ everySec: 60, eachSec: 10, slides })).toBeNull();
  expect(normalizeRotation({ everySec: 60, eachSec: 10, slides: slides.slice(1) })?.slides).toHaveLength(1);
  expect(normalizeRotation({ everySec: 0, eachSec: 10, slides: slides.slice(1) })).toBeNull();
});
