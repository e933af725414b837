import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { mountedConsole } from '#modules/tournament-console/testing/mounted-console';
import { standingText } from './playing';

beforeEach(() => void vi.useFakeTimers());
afterEach(() => void vi.useRealTimers());

const standing = { wins: 3, losses: 1, draws: 0, matchPoints: 9, rank: 2, dropped: false, approved: true };

test.each([
  [{}, '3-1 · 9 pts · Rank #2'],
  [{ draws: 1, rank: 0 }, '3-1-1 · 9 pts'],
  [{ rank: 0, approved: false }, '3-1 · 9 pts · Awaiting approval'],
  [{ rank: 0, approved: false, dropped: true }, '3-1 · 9 pts · Dropped'],
])('a standing with %j reads "%s"', (given, text) => {
  expect(standingText({ ...standing, ...given })).toBe(text);
});

test('sums up what is run from the hubs of shops, and leads there', async () => {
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

test.each([
  ['AB12cd', 'https://play.example/t/AB12cd'],
  ['AB-12c', undefined],
])('with the join code %s players are led to %s', async (joinCode, address) => {
  const { root } = await mountedConsole(
    { 'GET /tournament/playing': [{ id: 'a', name: 'Cup', joinCode }], 'GET /tournament/mine': [] },
    { surface: 'desktop', serverOrigin: 'https://play.example/' },
  );
  expect(root.querySelector('a')?.getAttribute('href')).toBe(address);
});

test('brings the section that was asked for into view once, when both lists have come', async () => {
  const scrolled = vi.spyOn(Element.prototype, 'scrollIntoView').mockImplementation(() => {});
  await mountedConsole(
    { 'GET /tournament/playing': [], 'GET /tournament/mine': [] },
    { initial: { section: 'hosting' } },
  );
  expect(scrolled.mock.contexts).toEqual([document.querySelector('[data-section="hosting"]')]);
});

test('a tournament that one runs begins by the clocks of its shop', async () => {
  const timeZone = 'Europe/Berlin';
  const cup = { id: 'a', name: 'Cup', startsAt: '2026-03-06T18:00:00Z', timeZone: 'Asia/Tokyo' };
  const { text } = await mountedConsole({
    'GET /tournament/mine': [cup, { ...cup, id: 'b', hostShop: { id: 's1', timeZone } }],
  });
  expect(text()).toContain('Sat, Mar 7 · 3:00 AM');
  expect(text()).toContain('Fri, Mar 6 · 7:00 PM');
});
