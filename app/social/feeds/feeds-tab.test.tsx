/*
 * Checks which feed an address opens in FeedsTab, how selecting a feed changes the address, and
 * what the rails beside the feed list. `open` fakes the friend requests for each test, since the
 * rails send them whatever the feeds are, and renders the current address next to the tab for
 * `address` to read.
 */
import { act } from 'react';
import { MemoryRouter } from 'react-router';
import { expect, test } from 'vitest';
import type { UpcomingEvent } from '#shared/api/social-summary';
import { Address, address } from '../../core/testing/address';
import { press } from '../../core/testing/controls';
import { fakeService, refusal } from '../../core/testing/fake-service';
import { render } from '../../core/testing/render';
import { FeedsTab } from './feeds-tab';

const feed = (key: string, given: object = {}) => ({
  kind: 'topic',
  key,
  title: key,
  viewerCan: ['read'],
  ...given,
});
/**
 * `news` is first and `general` is the default, so a fallback to the first feed can be told from
 * the default one.
 */
const FEEDS = [
  feed('news'),
  feed('general'),
  feed('magic', { gameType: 'MTG' }),
  feed('lorcana', { gameType: 'LORCANA' }),
  feed('h1', { kind: 'house', title: 'The Guild' }),
];

async function open(query: string, answers: Parameters<typeof fakeService>[0], events?: UpcomingEvent[]) {
  // The answers of the test are spread last, so they can replace the empty friend list.
  fakeService({ 'GET /api/friends': [], 'GET /api/friends/presence': {}, ...answers });
  const { host } = render(
    <MemoryRouter initialEntries={[`/social${query}`]}>
      <FeedsTab summary={events ? { upcomingEvents: events } : null} />
      <Address />
    </MemoryRouter>,
  );
  await act(async () => {});
  return {
    host,
    text: () => host.textContent,
    // Drops the sign in front of the name: `#magic` becomes `magic`.
    channels: () => [...host.querySelectorAll('nav button')].map((button) => button.textContent?.slice(1)),
    current: () => host.querySelector('nav [aria-current]')?.textContent,
  };
}

// Without a feed, or with an unreadable one, `general` opens; a well-formed key of a feed that
// isn't there opens the first, `news`. The game MTG removes `lorcana` from the list unless it is
// the open feed, and an unknown game filters nothing.
test.each([
  ['', '#general', 'news general magic lorcana The Guild'],
  ['?game=MTG', '#general', 'news general magic The Guild'],
  ['?game=MTG&feed=topic%3Alorcana', '#lorcana', 'news general magic lorcana The Guild'],
  ['?feed=shop%3Agone', '#news', 'news general magic lorcana The Guild'],
  ['?feed=nonsense&game=CHESS', '#general', 'news general magic lorcana The Guild'],
])('the address "%s" opens the feed %s of these: %s', async (query, current, channels) => {
  const tab = await open(query, { 'GET /api/feeds': { feeds: FEEDS } });
  expect(tab.current()).toBe(current);
  expect(tab.channels().join(' ')).toBe(channels);
  // Falling back to another feed must not rewrite the address.
  expect(address()).toBe(`/social${query}`);
});

test('the selected feed is added to the address, unless it is the default', async () => {
  const { text } = await open('?game=MTG', { 'GET /api/feeds': { feeds: FEEDS } });
  await press('#The Guild');
  // The game stays in the address, and the colon of `house:h1` is encoded.
  expect(address()).toBe('/social?game=MTG&feed=house%3Ah1');
  expect(text()).toContain('The Guild');
  await press('#general');
  expect(address()).toBe('/social?game=MTG');
});

test.each([
  [{ feeds: [] }, 'No feeds available.'],
  [refusal(500), 'Something went wrong. Try again.'],
])('without feeds a text says why: %#', async (answer, text) => {
  expect((await open('', { 'GET /api/feeds': answer })).text()).toContain(text);
});

test('up to eight friends who are online are listed, those in a match first', async () => {
  // Of these ten, b is offline, and e and j are in a match and move to the front. Nine remain for
  // eight places, so i is left out.
  const ids = ['a', 'b', 'c', 'd', 'e', 'f', 'g', 'h', 'i', 'j'];
  const { host } = await open('', {
    'GET /api/friends': ids.map((id) => ({ friendshipId: id, player: { id, displayName: `P${id}` } })),
    'GET /api/friends/presence': Object.fromEntries(
      ids.map((id) => [id, ['e', 'j'].includes(id) ? { inGame: {} } : { online: id !== 'b' }]),
    ),
  });
  const names = [...host.querySelectorAll('[data-status]')].map(
    (item) => item.querySelector('button')?.textContent,
  );
  expect(names.join(' ')).toBe('Pe Pj Pa Pc Pd Pf Pg Ph');
  expect(host.querySelector('[data-status="match"]')?.textContent).toContain('In a match');
});

test('events link to their page or their House', async () => {
  // The slash in the id shows whether the link encodes it.
  const event = { id: 'e/1', title: 'Late Dice', startsAt: '2026-01-06T02:00:00Z', image: null };
  const { host, text } = await open('', {}, [
    { ...event, kind: 'shop', timeZone: 'America/Chicago' },
    { ...event, kind: 'house', houseId: 'h1' },
    { ...event, id: 'e2', kind: 'house', startsAt: 'soon' },
  ]);
  const links = [...host.querySelectorAll('.qlmr-listrow a')].map((link) => link.getAttribute('href'));
  // Two links for three events: the last has no `houseId` to link to.
  expect(links).toEqual(['/events/e%2F1', '/social/houses/h1']);
  // The expected day is that of the machine's time zone. In Chicago, 2:00 UTC on 6 January is
  // still the 5th.
  expect(text()).toContain(`Jan${new Date(event.startsAt).getDate()}Late Dice`);
  // A start that isn't a date shows dashes for month and day.
  expect(text()).toContain('——Late DiceHouse event');
});
