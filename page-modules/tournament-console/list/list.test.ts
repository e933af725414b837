/*
 * Tests the list view in a console mounted with prepared answers, and `standingText` by itself.
 * The mounted tests pair each request with its answer and then check the text, the links or the
 * scrolling that results. Timers are faked before each test and restored after it.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { mountedConsole } from '#modules/tournament-console/testing/mounted-console';
import { standingText } from './playing';

beforeEach(() => void vi.useFakeTimers());
afterEach(() => void vi.useRealTimers());

const standing = { wins: 3, losses: 1, draws: 0, matchPoints: 9, rank: 2, dropped: false, approved: true };

// Each case overrides part of `standing`. A rank of 0 leaves the rank out, and "Dropped" takes
// precedence over "Awaiting approval".
test.each([
  [{}, '3-1 · 9 pts · Rank #2'],
  [{ draws: 1, rank: 0 }, '3-1-1 · 9 pts'],
  [{ rank: 0, approved: false }, '3-1 · 9 pts · Awaiting approval'],
  [{ rank: 0, approved: false, dropped: true }, '3-1 · 9 pts · Dropped'],
])('text of a standing with %j: "%s"', (given, text) => {
  expect(standingText({ ...standing, ...given })).toBe(text);
});

// The 404 for the played tournaments counts as an empty list, hence the first expectation. Shop
// `s1` has tournaments `a` and `d` and goes by the name in `a`; the nameless `s2` becomes "your
// shop". `c` belongs to no store hub, so it gets a row of its own.
test('tournaments of a shop are one row that links to its store hub', async () => {
  const ofShop = (id: string, shopId: string, name: string) => ({
    id,
    name: id,
    storeHub: true,
    hostShop: { id: shopId, name },
  });
  const { find, text } = await mountedConsole(
    {
      'GET /tournament/playing': 404,
      'GET /tournament/mine': {
        tournaments: [
          ofShop('a', 's1', 'The Ninth Pip'),
          ofShop('b', 's2', ''),
          { id: 'c', name: '', playerCount: 3, playerCap: 8 },
          ofShop('d', 's1', 'Renamed'),
        ],
      },
    },
    { links: { storeHubTournaments: (id) => `#/store/${id}` } },
  );
  expect(text()).toContain('You are not in a tournament yet.');
  expect(text()).toContain('UntitledTBD · 3/8 players');
  expect(text()).toContain('2 tournaments at The Ninth Pip');
  expect(text()).toContain('1 tournament at your shop');
  expect(find('[data-section="hosting"] a').getAttribute('href')).toBe('#/store/s1');
});

// The second code has six characters too, but its hyphen rules it out, so the row has no link. The
// origin ends in a slash, which must not be doubled in the address.
test.each([
  ['AB12cd', 'https://play.example/t/AB12cd'],
  ['AB-12c', undefined],
])('player page for the join code %s: %s', async (joinCode, address) => {
  const { root } = await mountedConsole(
    { 'GET /tournament/playing': [{ id: 'a', name: 'Cup', joinCode }], 'GET /tournament/mine': [] },
    { surface: 'desktop', serverOrigin: 'https://play.example/' },
  );
  expect(root.querySelector('a')?.getAttribute('href')).toBe(address);
});

test('scrolls to the requested section once, after both lists have loaded', async () => {
  const scrolled = vi.spyOn(Element.prototype, 'scrollIntoView').mockImplementation(() => {});
  await mountedConsole(
    { 'GET /tournament/playing': [], 'GET /tournament/mine': [] },
    { initial: { section: 'hosting' } },
  );
  // `contexts` holds the element of each call, so this checks both the target and that there was
  // just one call.
  expect(scrolled.mock.contexts).toEqual([document.querySelector('[data-section="hosting"]')]);
});

// 18:00 UTC is 3:00 the next morning in Tokyo and 19:00 in Berlin. The second tournament has both
// zones, and the one of its shop wins.
test('the start of a hosted tournament is shown in the time zone of its shop', async () => {
  const timeZone = 'Europe/Berlin';
  const cup = { id: 'a', name: 'Cup', startsAt: '2026-03-06T18:00:00Z', timeZone: 'Asia/Tokyo' };
  const { text } = await mountedConsole({
    'GET /tournament/mine': [cup, { ...cup, id: 'b', hostShop: { id: 's1', timeZone } }],
  });
  expect(text()).toContain('Sat, Mar 7 · 3:00 AM');
  expect(text()).toContain('Fri, Mar 6 · 7:00 PM');
});
