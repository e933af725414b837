/*
 * Renders shop screens and tournament screens in many combinations of theme, layout, orientation
 * and text size, and measures them in a real browser. `renderDisplay` makes the markup on the
 * test's side. The page then receives it together with a measuring function, replaces its body and
 * returns plain data. Findings are collected over all combinations and compared with an empty list
 * at the end, so one failing run names every bad screen.
 */
import { expect, test } from 'vitest';
import { renderDisplay } from '#shared/displays/draw/render-display';
import { SCREEN_ORIENTATIONS, SCREEN_THEME_IDS } from '#shared/displays/screen-choices';
import { SCREEN_LAYOUTS } from '#shared/displays/screen-layouts';
import { startTestService } from '../service/testing/visitors';
import { openTv } from './windows';

/**
 * Starts with Wednesday because the sample week begins on 13 January 2027, which is one.
 */
const WEEKDAYS = ['Wed', 'Thu', 'Fri', 'Sat', 'Sun', 'Mon', 'Tue'];
const TITLES = ['Friday Night Dice Throne', 'Draft', 'Learn to play Lorcana with Marlo', 'Commander Night'];

/**
 * `Date.UTC` counts months from 0 and carries days over, so 0 gives 2027-01-13 and -17 gives
 * 2026-12-27. That Sunday opens the month grid, and index 17 falls on the current day.
 */
const dateOf = (day: number) => new Date(Date.UTC(2027, 0, 13 + day)).toISOString().slice(0, 10);

/** A shop with enough content to fill all areas of a screen. */
const SHOP = {
  shop: {
    name: 'The Crooked Lantern',
    tagline: 'Board games, cards and a warm corner for everyone.',
    open: 'Open until 10 PM',
    today: '12 PM – 10 PM',
    tz: 'America/Chicago',
    hours: WEEKDAYS.map((days, index) => ({ days, time: `12 PM – ${6 + (index % 5)}:30 PM` })),
  },
  week: WEEKDAYS.map((dw, day) => ({ dw, d: 13 + day })),
  month: Array.from({ length: 35 }, (_, index) => ({
    d: dateOf(index - 17),
    dw: index % 7,
    inMonth: true,
    today: index === 17,
  })),
  events: [3, 1, 6, 2, 0, 2, 1].flatMap((count, day) =>
    Array.from({ length: count }, (_, index) => ({
      title: TITLES[(day + index) % TITLES.length],
      dw: WEEKDAYS[day],
      d: 13 + day,
      day,
      date: dateOf(day),
      time: '7:30 PM',
      price: '$12.50',
    })),
  ),
  announcements: [
    { title: 'New tables have arrived, and the back room is open again', body: 'Free coffee on Saturday.' },
  ],
  releases: [{ name: 'Dice Throne: Season Three Rerolled', date: 'Feb 14' }],
  ads: { items: [{ title: 'Twenty percent off all painted miniatures until the end of January' }] },
};

/**
 * Long texts and lists of 16 pairings and 32 standings put pressure on the space. The same
 * tournament is used for all takeover modes.
 */
const CUP = {
  name: 'Friday Night Dice Throne Winter Championship 2027',
  roundLabel: 'Round 2 of 4',
  timer: {
    startedAt: 0,
    running: true,
    extraTurnsLabel:
      'TIME — finish the current turn. If the first player is up, the second player gets 1 more turn.',
  },
  pairings: Array.from({ length: 16 }, (_, index) => ({ a: `Player ${index}`, b: 'JuniperVale' })),
  standings: Array.from({ length: 32 }, (_, index) => ({ name: `Player ${index}`, record: '2-0-0' })),
  bracket: { columns: [{ title: 'Final', matches: [{ id: 1, status: 'live' }] }] },
};

const MESSAGE = 'We close an hour earlier tonight because of the storm. Please finish your games by nine.';

/**
 * The normal layouts come first, then four takeover modes for each theme. These objects are spread
 * over `SHOP`, so the shop's content is present in the takeovers too.
 */
const designs = [
  ...SCREEN_LAYOUTS.map(({ theme, layout }) => ({ view: { theme, layout } })),
  ...SCREEN_THEME_IDS.flatMap((theme) =>
    ['pairings', 'standings', 'bracket', 'break'].map((mode) => ({
      view: { theme },
      takeover: { mode, tournament: CUP },
    })),
  ),
];

/** Returns the texts of a screen that are cut off, and the days that don't show all of their events. */
function faultsOf(markup: string): string[] {
  // Playwright sends the source of this function to the page, where nothing from this module
  // exists. That is why `isCut` is nested and the markup comes in as an argument.
  document.body.innerHTML = markup;
  const texts = document.createTreeWalker(document.body, NodeFilter.SHOW_TEXT);
  const faults: string[] = [];
  while (texts.nextNode()) {
    const text = texts.currentNode;
    const range = document.createRange();
    range.selectNodeContents(text);
    // A range returns a rectangle for each line of a wrapped text, so a single cut line is enough
    // to report the whole text.
    if ([...range.getClientRects()].some((line) => isCut(line, text.parentElement))) {
      faults.push(`cut: ${text.nodeValue}`);
    }
  }
  for (const event of document.querySelectorAll('.sd-mc, .sd-e')) {
    const day = event.parentElement?.getBoundingClientRect();
    // An event that starts within its day but ends more than a pixel beyond the right edge counts
    // as not shown. The pixel allows for rounding.
    if (day && event.getBoundingClientRect().right > day.right + 1)
      faults.push(`not shown: ${event.textContent}`);
  }
  for (const event of document.querySelectorAll('.sd-b-planner .sd-mc')) {
    const name = document.createRange();
    // The name is the last child of a planner event. Its first line must have its middle above the
    // event's lower edge, otherwise the box shows other details but no name.
    name.selectNodeContents(event.lastChild ?? event);
    const { top = 0, bottom = 0 } = name.getClientRects()[0] ?? {};
    if ((top + bottom) / 2 > event.getBoundingClientRect().bottom)
      faults.push(`without its name: ${event.textContent}`);
  }
  const edgesOf = (selector: string) => document.querySelector(selector)?.getBoundingClientRect();
  const ends = edgesOf('.sd-ends')?.bottom ?? 0;
  // If there is no list, its top falls back to `ends`, and without an end label `ends` is 0. So
  // the check passes when either is missing, and tolerates an overlap of 2 pixels.
  if (ends > (edgesOf('.sd-b-bracket, .sd-body.sd-ins')?.top ?? ends) + 2)
    faults.push('the end of the round lies on a list');
  if ((edgesOf('.sd-badge')?.top ?? 0) < (edgesOf('.sd-ar-head')?.top ?? 0))
    faults.push('the head is too small');
  const hours = [...document.querySelectorAll('.sd-hrs')].filter((row) => row.checkVisibility());
  // Opening hours are shown for the whole week or not at all. Any other number of visible rows
  // means that the space ran out in between.
  if (![0, 7].includes(hours.length)) faults.push('some days without hours');
  return faults;

  /** Whether a line is cut off without an ellipsis. Text that is hidden completely doesn't count. */
  function isCut(line: DOMRect, parent: HTMLElement | null): boolean {
    const middle = (line.top + line.bottom) / 2;
    // Lines are often taller than their letters, so only a third of the font size on either side
    // of the middle counts. For a line from 100 to 140 with a 30-pixel font, the part from 110 to
    // 130 has to be visible.
    const reach = Number.parseFloat(parent ? getComputedStyle(parent).fontSize : '0') / 3;
    let isCut = false;
    let hasDots = false;
    for (let box = parent; box; box = box.parentElement) {
      const { overflow, textOverflow, webkitLineClamp } = getComputedStyle(box);
      // A box with visible overflow clips nothing, so the search goes on with its parent.
      if (overflow === 'visible') continue;
      // The client values leave out the border, so these edges are where the box really clips.
      const left = box.getBoundingClientRect().left + box.clientLeft;
      const top = box.getBoundingClientRect().top + box.clientTop;
      const [right, bottom] = [left + box.clientWidth, top + box.clientHeight];
      const isOutside = line.right <= left + 1 || line.left >= right - 1;
      // This wins over a cut found in an inner box: text that lies completely outside any clipping
      // ancestor isn't seen at all, for example on another page of a list.
      if (isOutside || middle + reach <= top + 1 || middle - reach >= bottom - 1) return false;
      // The flag stays set on the way outwards. An ellipsis in an inner box therefore also excuses
      // a horizontal overflow of the boxes around it.
      hasDots ||= textOverflow === 'ellipsis' || webkitLineClamp !== 'none';
      isCut ||= middle - reach < top - 2 || middle + reach > bottom + 2;
      // Dots excuse a cut at the sides only. Letters cut at the top or bottom count in any case.
      isCut ||= !hasDots && (line.left < left - 2 || line.right > right + 2);
    }
    return isCut;
  }
}

/** Positions of the areas of a screen, and its font sizes. */
function measuresOf(markup: string) {
  document.body.innerHTML = markup;
  return {
    areas: [...document.querySelectorAll<HTMLElement>('.sd-ar')].map((area) => {
      // Offsets describe the layout before transforms, in whole pixels, so a rotated area gives
      // the same numbers as a straight one.
      const { offsetLeft, offsetTop, offsetWidth, offsetHeight } = area;
      return [area.className, offsetLeft, offsetTop, offsetWidth, offsetHeight].join(' ');
    }),
    texts: [...document.querySelectorAll('.sd-stage *')]
      // Brackets are scaled to fit their area, so their font size doesn't count.
      .filter((one) => one.children.length === 0 && one.textContent && !one.closest('.sd-br-host'))
      .map((one) => ({ text: one.textContent, size: Number.parseFloat(getComputedStyle(one).fontSize) })),
  };
}

test('large text enlarges all fonts by 20% without moving the areas', async () => {
  const { tv } = await openTv(await startTestService());
  const found: object[] = [];
  for (const design of designs) {
    for (const orientation of SCREEN_ORIENTATIONS) {
      // Both measurements use the same page. They can't mix, because `measuresOf` draws and reads
      // without giving up control in between.
      const [usual, large] = await Promise.all(
        ['m', 'l'].map((textSize) =>
          tv.evaluate(measuresOf, renderDisplay({ ...SHOP, ...design, screen: { orientation, textSize } })),
        ),
      );
      expect(large?.areas).toEqual(usual?.areas);
      // With larger text, long lists are split into more pages, which can't be compared.
      const others = usual?.texts.filter(({ text, size }, index) => {
        // Texts are compared by their position in the list, and skipped if the other size has a
        // different text there. A font that grows from 20 to 24 pixels passes, while 23 gives 1.15
        // and is reported.
        const larger = large?.texts[index];
        return larger?.text === text && Math.abs(larger.size / size - 1.2) > 0.01;
      });
      if (others?.length) found.push({ ...design.view, orientation, others });
    }
  }
  expect(found).toEqual([]);
});

test.each(SCREEN_ORIENTATIONS)('%s screens don’t cut off texts or events', async (orientation) => {
  const { tv } = await openTv(await startTestService());
  await tv.setViewportSize({ width: 1600, height: 1600 });
  // Rotated notes can't be measured.
  await tv.addStyleTag({ content: '.sd-ar { transform: none !important }' });
  // Each design yields four screens: two text sizes, both with and without a message. The message
  // takes space from the other areas, so the two cases can fail separately.
  const screens = designs.flatMap((design) =>
    ['m', 'l'].flatMap((textSize) =>
      ['', MESSAGE].map((text) => {
        const screen = { orientation, textSize };
        const bannerUrl = '/uploads/shops/banner.png';
        // `shop` comes after the spreads and replaces the one from `SHOP`, adding a banner to it.
        const model = { ...SHOP, ...design, shop: { ...SHOP.shop, bannerUrl }, screen, message: { text } };
        // 18:00 UTC is noon in Chicago in January, so the screen is drawn for the first day of the
        // sample week.
        return { model, markup: renderDisplay(model, { now: Date.UTC(2027, 0, 13, 18) }) };
      }),
    ),
  );
  // Draw all screens once to load their fonts.
  await tv.evaluate(
    async (markup) => {
      document.body.innerHTML = markup;
      await document.fonts.ready;
    },
    screens.map(({ markup }) => markup).join(''),
  );

  const found: object[] = [];
  for (const { model, markup } of screens) {
    const faults = await tv.evaluate(faultsOf, markup);
    const { view, screen, message } = model;
    // The entry includes the message text, which tells the screens with a message from those
    // without.
    if (faults.length > 0) found.push({ ...view, ...screen, ...message, faults });
  }
  expect(found).toEqual([]);
});

test('the next month is shown next to the week, with all of its six rows', async () => {
  const { tv } = await openTv(await startTestService());
  // The grid runs from Sunday, 29 November 2026, to 2 January 2027. December is chosen for the
  // month after it: January 2027 starts on a Friday, so its 31 days follow five empty places and
  // need 36, one more than five rows hold.
  const december = Array.from({ length: 35 }, (_, index) => ({
    d: new Date(Date.UTC(2026, 10, 29 + index)).toISOString().slice(0, 10),
    dw: index % 7,
    today: index === 7,
  }));
  const missing: object[] = [];
  for (const theme of SCREEN_THEME_IDS) {
    for (const orientation of SCREEN_ORIENTATIONS) {
      for (const textSize of ['m', 'l']) {
        const screen = { orientation, textSize };
        const markup = renderDisplay({ month: december, screen, view: { theme, layout: 'E' } });
        const isShown = await tv.evaluate((markup) => {
          document.body.innerHTML = markup;
          const band = document.querySelector('.sd-b-band')?.getBoundingClientRect();
          const last = document.querySelector('.sd-mnd:last-child')?.getBoundingClientRect();
          // A missing or collapsed last day counts as not shown, and so does one that ends below
          // the band.
          return Boolean(band && last?.height && last.bottom <= band.bottom);
        }, markup);
        if (!isShown) missing.push({ theme, ...screen });
      }
    }
  }
  expect(missing).toEqual([]);
});
