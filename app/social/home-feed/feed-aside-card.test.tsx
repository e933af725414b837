/*
 * Renders the feed card with a fake service and a fake clock, then checks which requests were sent
 * and which lines the ticker shows. `signIn` begins a session, `show` renders the cards and waits
 * for their answers, and `lines` turns the visible ticker page into strings. The general feed is
 * cached outside the components and survives from test to test, so the order of clock and session
 * in `beforeEach` matters to all tests.
 */
import { act } from 'react';
import { MemoryRouter } from 'react-router';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { HOUR_MS, MINUTE_MS } from '#shared/lib/dates';
import { beginSession } from '../../core/session/session';
import { press } from '../../core/testing/controls';
import { fakeService } from '../../core/testing/fake-service';
import { render } from '../../core/testing/render';
import { FeedAsideCard } from './feed-aside-card';

/**
 * Shared by the tests and only moved forward, one hour for each. That exceeds the cache time of
 * five minutes even after the test that advances the clock itself.
 */
let now = Date.now();

beforeEach(() => {
  vi.useFakeTimers();
  // Make answers cached by the previous test expire.
  now += HOUR_MS;
  vi.setSystemTime(now);
  signIn('ada');
});
afterEach(() => vi.useRealTimers());

const signIn = (name: string) => act(() => beginSession({ token: name, playerId: name, remember: false }));

async function show(cardCount = 1) {
  const { host } = render(
    <MemoryRouter>
      {Array.from({ length: cardCount }, (_, index) => (
        // biome-ignore lint/suspicious/noArrayIndexKey: all cards are the same.
        <FeedAsideCard key={index} />
      ))}
    </MemoryRouter>,
  );
  // Advancing by 0 ms still lets pending promises settle, so the answers are drawn before the host
  // is returned.
  await act(async () => vi.advanceTimersByTimeAsync(0));
  return host;
}

const lines = (host: Element) =>
  [...host.querySelectorAll('.qlmr-ticker__item')].map((item) => {
    // A link gives its address, a button without a link gives "opens", and plain text gives
    // nothing.
    const link = item.querySelector('a')?.getAttribute('href') ?? (item.querySelector('button') && 'opens');
    return `${item.textContent?.trim()}${link ? ` -> ${link}` : ''}`;
  });

/**
 * This time is 5 January in UTC but still 22:30 on 4 January in Chicago, so the expected "Jan 4"
 * shows that the day is not taken in UTC.
 */
const EVENT = { id: 'e', title: 'Late Dice', startsAt: '2026-01-05T04:30:00Z', shopName: 'The Copper Die' };

test('the feed is cached for five minutes, but local events are loaded again for another player', async () => {
  const requests = fakeService({
    'GET /api/feed': { events: [EVENT] },
    'GET /api/feed/events': { events: [] },
  });
  // `splice` empties the log, so each call returns just the requests since the previous one.
  const calls = () => requests.splice(0).map(({ call, authorization }) => `${call} ${authorization}`);
  const host = await show(2);
  expect(host.querySelectorAll('section[aria-label="Quavern Feed"]')).toHaveLength(2);
  // Two cards send one request of each kind, because they share the load under way. The general
  // feed is asked for without a token.
  expect(calls()).toEqual(['GET /api/feed null', 'GET /api/feed/events Bearer ada']);

  await show();
  expect(calls()).toEqual([]);
  signIn('bea');
  await show();
  expect(calls()).toEqual(['GET /api/feed/events Bearer bea']);
  // Exactly five minutes is enough, since an answer counts as known only before its expiry time.
  vi.advanceTimersByTime(5 * MINUTE_MS);
  await show();
  expect(calls()).toHaveLength(2);
});

test('the ticker links to local events, and to announcements only if their link is safe', async () => {
  const announcements = [
    { id: 'a', title: 'Tables', link: '/matchmaking' },
    { id: 'b', title: 'Elsewhere', link: '//evil.example' },
    { id: 'c', title: 'Script', link: 'javascript:alert(1)' },
    { id: 'd', title: 'Outside', link: 'https://quill.example/a' },
    { id: 'e', title: 'Chairs', body: 'Bring your own.' },
  ];
  const local = { ...EVENT, scope: 'local', source: 'shop' };
  // Three of these five are expected in the ticker. The one starting "soon" stays but loses its
  // day, and without a House id it has no target either. Those with an unknown scope or no start
  // time are dropped.
  const events = [
    { ...local, id: 'e/1', placeName: 'The Copper Die' },
    { ...local, id: 'e2', source: 'house', scope: 'house', houseId: 'h1', timeZone: 'America/Chicago' },
    { ...local, id: 'e3', source: 'house', scope: 'more', startsAt: 'soon' },
    { ...local, id: 'e4', scope: 'far away' },
    { ...local, id: 'e5', startsAt: undefined },
  ];
  fakeService({ 'GET /api/feed': { announcements, events: [EVENT] }, 'GET /api/feed/events': { events } });
  const host = await show();
  expect(lines(host)).toEqual([
    'Near you Event: Late Dice @ The Copper Die — Jan 4 -> opens',
    'House Event: Late Dice — Jan 4 -> opens',
    'Event: Late Dice',
    'Announcement: Tables -> opens',
  ]);
  // Three events and one announcement fill the first page of four. The next page is the last, so
  // "›" is disabled and the focus moves to "‹".
  await press('Next page');
  expect(document.activeElement?.textContent).toBe('‹');
  expect(lines(host)).toEqual([
    'Announcement: Elsewhere',
    'Announcement: Script',
    'Announcement: Outside -> https://quill.example/a',
    'Announcement: Chairs -> opens',
  ]);
  await press('Announcement: Chairs');
  expect(document.querySelector('[role="dialog"]')?.textContent).toContain('Bring your own.');
});

test('without local events the ticker shows the general ones', async () => {
  fakeService({ 'GET /api/feed': { events: [EVENT] } });
  expect(lines(await show())).toEqual(['Event: Late Dice @ The Copper Die — Jan 4 -> opens']);
});
