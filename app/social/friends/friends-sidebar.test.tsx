/*
 * Tests the sidebar as a whole, from key presses to requests and socket messages. The service and
 * the connection are fakes, and the clock is faked too, so that typing pauses and notices can be
 * checked to the millisecond. `open` renders the sidebar at a given path and waits for its first
 * requests; after that the tests press buttons by their label and advance time with `pass`.
 */
import { act } from 'react';
import { MemoryRouter } from 'react-router';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { beginSession } from '../../core/session/session';
import { Address, address } from '../../core/testing/address';
import { fill, press } from '../../core/testing/controls';
import { fakeConnection } from '../../core/testing/fake-connection';
import { fakeService, refusal } from '../../core/testing/fake-service';
import { render } from '../../core/testing/render';
import { FriendsSidebar } from './friends-sidebar';

// Vitest moves this call above the imports, so the fake must be imported inside the factory.
vi.mock(
  '../../core/realtime/socket',
  async () => (await import('../../core/testing/fake-connection')).fakeSocketModule,
);

const ADA = { friendshipId: 'f1', player: { id: 'p2', displayName: 'Ada', skillRating: 1500 } };
const BEA = { friendshipId: 'f2', player: { id: 'p3', displayName: 'Bea', skillRating: 1300 } };

beforeEach(() => {
  vi.useFakeTimers();
  beginSession({ token: 't1', playerId: 'p1', remember: false });
});
afterEach(() => vi.useRealTimers());

/**
 * Inside `act`, so that React has applied the updates when it returns. The async variant also lets
 * promises settle between timers.
 */
const pass = (ms: number) => act(async () => vi.advanceTimersByTimeAsync(ms));

async function open(answers: Parameters<typeof fakeService>[0], path = '/social') {
  // The given answers come last and so replace the empty defaults.
  const requests = fakeService({ 'GET /api/friends': [], 'GET /api/friends/requests': [], ...answers });
  const { host } = render(
    <MemoryRouter initialEntries={[path]}>
      <FriendsSidebar />
      <Address />
    </MemoryRouter>,
  );
  // Takes no time on the clock, but lets the first requests finish.
  await pass(0);
  // Leaves out the loading of friend requests, which would only clutter the comparisons.
  const calls = () => requests.map(({ call }) => call).filter((call) => !call.endsWith('requests'));
  return { host, calls };
}

test('the search starts when the player stops typing, and shows who is already a friend or was asked', async () => {
  const found = [
    { id: 'p4', displayName: 'Cid', isFriend: true, isPending: true },
    { id: 'p5', displayName: 'Dan', isPending: true },
    { id: 'p6', displayName: 'Eve' },
  ];
  const { host, calls } = await open({ 'GET /api/friends/search?q=abc': found });
  expect(host.textContent).toContain('No friends yet. Search to add some!');
  await press('Find Friends');
  expect(host.textContent).not.toContain('No friends yet');
  // Each pause is 1 ms too short, so only the timer of the last text survives. The next
  // millisecond completes its 300.
  for (const query of ['a', 'ab', 'abc']) {
    await fillSearch(query);
    await pass(299);
  }
  expect(calls()).toEqual(['GET /api/friends']);
  await pass(1);
  expect(calls()).toEqual(['GET /api/friends', 'GET /api/friends/search?q=abc']);
  // Name and badge follow each other without a space in the text. Cid is marked as friend and
  // pending, and must appear as a friend.
  expect(host.textContent).toContain('CidFriends');
  expect(host.textContent).toContain('DanPending');
  expect(host.textContent).toContain('EveAdd');
  // The text is too short to search for, so the results vanish without any time passing.
  await fillSearch('a');
  expect(host.textContent).not.toContain('Cid');
});

// Both answers leave the results empty, but after a failure it isn't known that nobody matches.
test.each([
  [[], true],
  [refusal(500), false],
])('for the answer %o the search says that nobody was found: %s', async (answer, isSaid) => {
  const { host } = await open({ 'GET /api/friends/search?q=zz': answer });
  await press('Find Friends');
  await fillSearch('zz');
  await pass(300);
  expect(host.textContent?.includes('Nobody found')).toBe(isSaid);
});

const fillSearch = (query: string) => fill('friends-query', query);

test.each([
  ['/lobby/AB12', 'AB12'],
  ['/game/ROOM1', 'ROOM1'],
])(
  'on %s a friend is invited to that lobby or match, with a notice that disappears',
  async (path, lobbyCode) => {
    // The fake connection is shared by the tests in this file, so earlier messages are removed
    // first.
    fakeConnection.sent.length = 0;
    fakeConnection.setConnected(true);
    const { host } = await open({ 'GET /api/friends': [ADA, BEA] }, path);
    const invite = async (name: string) => {
      await press(`Actions for ${name}`);
      await press('Invite');
    };
    await invite('Ada');
    // The second invitation comes while the first notice is still visible. Its notice must get its
    // full 2500 ms: at 2000 + 2499 it is still there, although a timer from the first would have
    // ended at 2500.
    await pass(2000);
    await invite('Bea');
    await pass(2499);
    expect(host.textContent).toContain('Invite sent to Bea');
    await pass(1);
    expect(host.textContent).not.toContain('Invite sent');
    expect(fakeConnection.sent).toEqual([
      ['friend:invite', { targetPlayerId: 'p2', lobbyCode }],
      ['friend:invite', { targetPlayerId: 'p3', lobbyCode }],
    ]);

    fakeConnection.setConnected(false);
    await invite('Ada');
    expect(host.textContent).toContain('You are offline');
    // Nothing was added to the two invitations from before, so the failed one wasn't sent.
    expect(fakeConnection.sent).toHaveLength(2);
  },
);

test('without a lobby, inviting a friend leads to the form to create one', async () => {
  // This path has a part after the code, so it doesn't count as being in a lobby.
  await open({ 'GET /api/friends': [ADA] }, '/lobby/AB12/chat');
  await press('Actions for Ada');
  await press('Invite');
  expect(address()).toBe('/lobbies?tab=create');
});

test('a friend request without a sender is still shown', async () => {
  // The request has no sender at all. It also keeps the hint about having no friends away,
  // although the list of friends is empty.
  const { host } = await open({ 'GET /api/friends/requests': [{ id: 'r1' }] });
  expect(host.textContent).toContain('?UnknownWants to be friends');
  expect(host.textContent).not.toContain('No friends yet');
});

test('friends that failed to load can be loaded again', async () => {
  const { host } = await open({ 'GET /api/friends': refusal(500) });
  expect(host.textContent).toContain('Failed to load friends');
  // Replaces the failing answer, so the retry succeeds and the list takes the place of the error.
  fakeService({ 'GET /api/friends': [ADA] });
  await press('Try again');
  expect(host.textContent).toContain('AdaELO 1500');
});
