/*
 * Tests the drawing of shop TV screens by comparing markup, slide counts, page numbers and clock
 * texts with expected values. Many cases build a small raw model with `view`, pass it to
 * `renderDisplay` and search the returned string, so they also cover incomplete data. Paging, the
 * timer and the ad layer are also called directly. Times are passed in as fixed numbers, so page
 * changes and clocks give the same result on each run. The global `QLMR` holds the modules of the
 * host and is set again before each test.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { deleteAccountCoreModule } from '#shared/account/page-modules';
import { bracketRenderModule } from '#shared/displays/bracket/page-module';
import { SCREEN_LAYOUT_LETTERS, SCREEN_THEME_IDS } from '#shared/displays/screen-choices';
import { adLayerState, renderAdSlide } from './ad-slide';
import { pageBracket } from './page-bracket';
import { pageRows } from './page-rows';
import { adCount, renderDisplay } from './render-display';
import { timerText } from './timer-text';

// Takeovers look up the bracket renderer in this global while drawing. Setting it before each test
// also undoes the `roundClock` stub that one of the tests puts in its place.
beforeEach(
  () =>
    void vi.stubGlobal('QLMR', {
      bracketRender: bracketRenderModule,
      deleteAccountCore: deleteAccountCoreModule,
    }),
);

const picture = `/uploads/shop-media/shop-1/${'0a'.repeat(16)}.png`;
/**
 * Splitting gives one piece more than there are matches: `a-b-c` split at `-` has 3 pieces, so the
 * count is 2.
 */
const count = (markup: string, part: string) => markup.split(part).length - 1;
const shop = { name: 'Dice & Dragons', today: '10 AM – 9 PM' };
/**
 * Nine events on seven days: events 7 and 8 fall on days 0 and 1 again, so these two days have two
 * events each.
 */
const events = Array.from({ length: 9 }, (_, index) => ({
  title: `Event ${index}`,
  day: index % 7,
  dw: 'Fri',
  d: 9,
  time: '7:00 PM',
  price: 'FREE',
}));
const view = (theme: string, layout: string, blocks = {}) => ({ view: { theme, layout, blocks }, shop });

/** Each area with the class of its content, in order. */
const blocksOf = (markup: string) =>
  [...markup.matchAll(/sd-ar-(\w+)"><section class="sd-blk (sd-b-\w+)/g)].map(
    ([, area, block]) => `${area} ${block}`,
  );

test('every layout of every theme is drawn completely, with little and with much data', () => {
  for (const theme of SCREEN_THEME_IDS) {
    for (const layout of SCREEN_LAYOUT_LETTERS) {
      // The empty set exercises the texts for absent data, the other one the filled blocks.
      for (const more of [{}, { events, announcements: [{ title: 'A' }], releases: [{ name: 'R' }] }]) {
        const markup = renderDisplay({ ...view(theme, layout), ...more });
        expect(markup).toMatch(new RegExp(`^<div class="sd-stage sd-th-${theme} `));
        expect(count(markup, '<div')).toBe(count(markup, '</div>'));
        expect(markup).toContain('Dice &amp; Dragons');
        // The markup contains no inline styles, so TVs can use a style sheet of their own.
        expect(markup).not.toMatch(/undefined|null|\[object|style=/);
      }
    }
  }
});

test('areas for pairings and standings show events, and can be switched off', () => {
  expect(blocksOf(renderDisplay({ ...view('neon', 'B'), events }))).toEqual([
    'a sd-b-event_list',
    'b sd-b-ad_playlist',
    'c sd-b-announcement_feed',
    'd sd-b-store_hours',
  ]);
  const off = renderDisplay({ ...view('neon', 'B', { event_list: { enabled: false } }), events });
  expect(blocksOf(off)[0]).toBe('a sd-b-filler');
  expect(off).toContain('10 AM – 9 PM');
});

// Nine events are supplied, so only the setting and the room limit the result. The smaller one
// wins: 2 of 4 gives 2, and 8 of 4 gives 4.
test.each([
  [{}, 4],
  [{ event_list: { max: 2 } }, 2],
  [{ event_list: { max: 8 } }, 4],
])('with %j a screen shows %i events where its layout has room for 4', (blocks, shown) => {
  expect(count(renderDisplay({ ...view('neon', 'A', blocks), events }), 'sd-ev')).toBe(shown);
});

// Day 3 is inside the week that is shown, while -1 stands for an event outside it, which must not
// be announced as this week's.
test.each([
  ['gallery', 'A', 3, 'This week'],
  ['gallery', 'A', -1, 'Coming up'],
  ['gallery', 'F', -1, 'Coming up'],
  ['tavern', 'B', -1, 'Tonight &amp; to come'],
])('the layout %s %s labels an event with day %i as "%s"', (theme, layout, day, label) => {
  const [event] = events;
  const markup = renderDisplay({ ...view(theme, layout), events: [{ ...event, day, date: '2027-03-20' }] });
  expect(markup).toContain(`<div class="sd-lbl">${label}</div>`);
});

test('the calendar distributes its room over the days, and shortens full hours', () => {
  // The limit of 3 applies to the whole calendar, not to each day. Events 0 and 7 share day 0, so
  // both come before event 1 of day 1.
  const markup = renderDisplay({ ...view('light', 'C', { event_list: { max: 3 } }), events });
  expect([...markup.matchAll(/sd-e sd-c\d">([^<]*)</g)].map(([, text]) => text)).toEqual([
    'Event 0 · 7 PM',
    'Event 7 · 7 PM',
    'Event 1 · 7 PM',
  ]);
});

// The index wraps around the three slides in both directions: 7 leaves a remainder of 1, and -1 is
// the last slide. An index that is not a number selects the first.
test.each([
  [7, 1],
  [-1, 2],
  [Number.NaN, 0],
])('with the index %i slide %i of three is shown', (adIndex, current) => {
  // Four items give three slides, because the empty one has nothing to show. The item with the
  // unusable URL `x` keeps its slide thanks to its title.
  const ads = { items: [{ url: picture }, { title: 'Sale' }, { url: 'x', title: 'Dice' }, {}] };
  const markup = renderDisplay({ ...view('tavern', 'A'), ads }, { adIndex });
  const slides = [...markup.matchAll(/class="(sd-slide[^"]*)"/g)].map(([, classes]) =>
    classes?.includes('sd-on'),
  );
  expect(slides).toEqual([0, 1, 2].map((index) => index === current));
  expect(markup).toContain('WANTED');
});

// A takeover overrides the layout: pairings hide the playlist of layout A, and a break brings one
// to layout D, which has none. The count is 1 although no ads are given, so a visible playlist has
// a slide even then.
test.each([
  ['neon', 'A', {}, {}, 1],
  ['neon', 'D', {}, {}, 0],
  ['neon', 'F', {}, {}, 1],
  ['neon', 'A', { ad_playlist: { enabled: false } }, {}, 0],
  ['neon', 'A', {}, { takeover: { mode: 'pairings' } }, 0],
  ['neon', 'D', {}, { takeover: { mode: 'break' } }, 1],
])('the layout %s %s with %j and %j has %i slides', (theme, layout, blocks, more, slides) => {
  expect(adCount({ ...view(theme, layout, blocks), ...more })).toBe(slides);
});

test('a long list of pairings changes pages by the clock', () => {
  const pairings = Array.from({ length: 30 }, (_, index) => ({
    a: `P${index}`,
    b: 'deleted_0123abcd',
    result: 'b',
  }));
  const screen = (orientation: string) => ({
    screen: { orientation },
    takeover: {
      mode: 'pairings',
      tournament: {
        demo: true,
        timer: { durationMin: 30 },
        pairings: [{ table: null, a: 'Zoe' }, ...pairings.slice(1)],
      },
    },
  });
  // Landscape has room for 14 rows here, so 30 pairings make pages of 14, 14 and 2. Pages change
  // every 10 seconds, and after 25 seconds the third one is shown.
  const last = renderDisplay(screen('landscape'), { now: 25_000 });
  expect(count(last, 'sd-row sd-pr')).toBe(2);
  expect(last).toContain('Page 3 of 3');
  expect(last).toContain('sd-lost">P29<');
  expect(last).toContain('sd-won">Deleted player<');
  expect(last).toContain('DEMO');
  expect(last).toContain('Not started');
  // All 30 rows fit on one portrait page, so there is no page label.
  const whole = renderDisplay(screen('portrait'), { now: 0 });
  expect(whole).not.toContain('sd-pg');
  expect(whole).toMatch(/Bye<\/span><span class="sd-nm">Zoe<.*?—/);
});

test('a large bracket shows the current round with the matches before and after it', () => {
  const column = (length: number, status: string) => ({
    title: '',
    matches: Array.from({ length }, (_, id) => ({ id, status })),
  });
  const ids = (shown: ReturnType<typeof pageBracket>) =>
    shown.bracket?.columns.map(({ matches }) => [matches[0]?.id, matches.at(-1)?.id]);
  // Each round has half the matches of the one before: 32, 16, 8 and so on. Match n is fed by
  // matches 2n and 2n + 1 of the previous round.
  const bracket = (...statuses: string[]) => ({
    champion: null,
    columns: statuses.map((status, index) => column(32 / 2 ** index, status)),
  });
  // The live round of 32 is cut into 4 pages of 8. After 10 seconds the second page shows matches
  // 8 to 15, with matches 4 to 7 of the next round that they lead to.
  const first = pageBracket(bracket('live', 'pending', 'pending'), 'landscape', 10_000);
  expect(ids(first)).toEqual([
    [8, 15],
    [4, 7],
  ]);
  expect(first.slice?.pages).toBe(4);
  // Now the second round is live, and its page holds matches 4 to 7. The finished round before it
  // is cut to their feeders, 8 to 15, and the next one to 2 and 3.
  const second = pageBracket(bracket('final', 'live', 'pending', 'pending'), 'landscape', 10_000);
  expect(ids(second)).toEqual([
    [8, 15],
    [4, 7],
    [2, 3],
  ]);
  // The live round has only 2 matches here, so nothing needs to be cut.
  expect(
    pageBracket(bracket('final', 'bye', 'final', 'final', 'live', 'pending'), 'landscape', 0).slice,
  ).toBeNull();
});

const start = 1_000_000;
// A running clock subtracts the elapsed time: 30:00 less 125 seconds is 27:55. A start at 0 is a
// valid start, and a paused rest of 61.2 seconds is rounded up to 62.
test.each([
  [{ durationMin: 30, running: true, startedAt: start }, start + 125_000, '27:55'],
  [{ durationMin: 90, running: true, startedAt: start }, start, '1:30:00'],
  [{ durationMin: 30, running: true, startedAt: start }, start + 1_800_000, 'TIME'],
  [{ durationMin: 1, running: true, startedAt: 0, extraTurnsLabel: '3 turns' }, start, 'TIME — 3 turns'],
  [{ durationMin: 30, pausedRemainingSec: 61.2 }, start, 'Paused 1:02'],
  [{ durationMin: 30, startedAt: start }, start, 'Paused'],
  [{ durationMin: 30 }, start, 'Not started'],
  [{ mode: 'external' }, start, 'In progress'],
  [null, start, ''],
])('the clock %j is shown as %s', (timer, now, text) => {
  expect(timerText(timer, now)).toBe(text);
});

test('a round clock installed by the host is preferred', () => {
  // The timer alone would give "Not started", so "1:01" can only come from the host's clock. If
  // `clockState` is not a function, the built-in calculation is used.
  vi.stubGlobal('QLMR', { roundClock: { clockState: () => ({ state: 'running', remainingSec: 61 }) } });
  expect(timerText({ durationMin: 30 }, 0)).toBe('1:01');
  vi.stubGlobal('QLMR', { roundClock: { clockState: null } });
  expect(timerText({ durationMin: 30 }, 0)).toBe('Not started');
});

test('an invalid time or page size gets a default', () => {
  // An unusable time counts as 0 and gives page 1. A page size of 0 becomes 1, so three rows make
  // three pages.
  expect(pageRows([1, 2, 3], 2, 'now')).toEqual({ rows: [1, 2], page: 1, pages: 2 });
  expect(pageRows([1, 2, 3], 0, 10_000)).toEqual({ rows: [2], page: 2, pages: 3 });
});

test("an ad's frame scales with its element, and full-screen ads follow the rotation", () => {
  const slide = { url: picture, borderWidth: 64, depth: 'soft' };
  expect(renderAdSlide(slide)).toContain('padding:64px');
  // The border of 64 pixels is meant for a height of 1080: 64 × 1000 / 1080 is 59.26.
  expect(renderAdSlide(slide, { height: 1000 })).toContain('padding:59.26px');
  expect(renderAdSlide({ url: 'javascript:alert(1)' })).toBe('');
  const model = { rotation: { everySec: 60, eachSec: 10, slides: [slide] } };
  // Without a function that reports the rotation's state, the layer stays off. It also stays off
  // for slide index 1, since the only slide has index 0.
  expect(adLayerState(model, 0, 1080)).toEqual({ active: false, index: 0, html: '' });
  expect(adLayerState(model, 0, 1080, () => ({ inAds: true, slideIndex: 0 })).active).toBe(true);
  expect(adLayerState(model, 0, 1080, () => ({ inAds: true, slideIndex: 1 })).active).toBe(false);
});
