/*
 * Tries out the whole tab against a faked service, a faked socket and a clock that moves only when
 * told. Each test starts with player `p1` connected to the board. `open` then renders the tab with
 * the answers that the test gives, `tell` plays the messages of the server, and `sent` collects
 * those of the player.
 */
import { act } from 'react';
import { MemoryRouter } from 'react-router';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { MINUTE_MS } from '#shared/lib/dates';
import { beginSession } from '../../core/session/session';
import { Address, address } from '../../core/testing/address';
import { fill, press, submitForm } from '../../core/testing/controls';
import { fakeConnection } from '../../core/testing/fake-connection';
import { fakeService, refusal } from '../../core/testing/fake-service';
import { render } from '../../core/testing/render';
import { useLobbyStore } from '../../play/lobby/lobby-store';
import { useLfgStore } from '../../players/lfg-store';
import { LookingForGroupTab } from './looking-for-group-tab';

vi.mock(
  '../../core/realtime/socket',
  async () => (await import('../../core/testing/fake-connection')).fakeSocketModule,
);

const { answers, sent, setConnected, tell } = fakeConnection;
const OPEN = 'GET /api/lobbies?visibility=public&available=true';
const lobby = (code: string, gameType: string) => ({ code, gameType, title: `Table ${code}`, maxPlayers: 2 });

beforeEach(() => {
  vi.useFakeTimers();
  beginSession({ token: 't1', playerId: 'p1', remember: false });
  setConnected(true);
  useLfgStore.getState().connect('p1');
  // Forgets what following the board has sent, so that a test can compare the whole of `sent` with
  // its own messages.
  sent.length = 0;
});
afterEach(() => vi.useRealTimers());

/**
 * The asynchronous variant also lets promises settle between the timers, and `act` has React
 * render the results before the test goes on.
 */
const pass = (ms: number) => act(async () => vi.advanceTimersByTimeAsync(ms));

/**
 * The test's own answers come last and so replace the empty list of lobbies.
 */
async function open(given: Parameters<typeof fakeService>[0] = {}) {
  const requests = fakeService({ [OPEN]: [], ...given });
  const { host } = render(
    <MemoryRouter>
      <LookingForGroupTab />
      <Address />
    </MemoryRouter>,
  );
  // No time passes, but the first answers arrive and are rendered.
  await pass(0);
  const text = () => host.textContent;
  return { host, text, requests };
}

// The codes are typed in small letters and looked up in capitals. `ab1` is too short and fails
// before any request. Where no answer is given for the lookup, it ends as "Offline" rather than
// "Not found".
test.each([
  ['ab1', {}, 'Codes are 4 letters or numbers', '/'],
  ['ab2z', { 'GET /api/lobbies/AB2Z': refusal(404) }, 'Not found', '/'],
  ['ab2z', {}, 'Offline', '/'],
  ['ab2z', { 'GET /api/lobbies/AB2Z': {} }, '', '/lobby/AB2Z'],
])(
  'joining with the code %s and the answers %j shows "%s" and leads to %s',
  async (code, given, error, end) => {
    const { host } = await open(given);
    await fill('lobby-code', code);
    await submitForm();
    await pass(0);
    expect(host.querySelector('[role="alert"]')?.textContent).toBe(error);
    expect(address()).toBe(end);
  },
);

test('the list of lobbies is updated, and keeps the selected game even without lobbies', async () => {
  const { text } = await open({ [OPEN]: [lobby('AB2Z', 'MTG'), lobby('CD3Z', 'DICE_THRONE')] });
  expect(text()).toContain('2 lobbies');
  await press('Magic (1)');
  expect(text()).toContain('1 lobby');
  expect(text()).not.toContain('Table CD3Z');

  fakeService({ [OPEN]: [lobby('CD3Z', 'DICE_THRONE')] });
  // As long as the interval at which the lobbies are polled, so exactly the new answer is fetched.
  await pass(10_000);
  expect(text()).toContain('No open lobbies for that game.');
  await press('Magic (0)');
  // Now the poll has no answer at all. The list from the one before stays, which is why its lobby
  // can still be joined.
  fakeService({});
  await pass(10_000);
  await press('All (1)');
  await press('Join Table CD3Z');
  expect(address()).toBe('/lobby/CD3Z');
});

/**
 * The author is somebody other than `p1`, and the listing has an hour left, so it isn't dropped as
 * expired. `given` replaces single fields.
 */
const listing = (id: string, minutesAgo: number, given: object = {}) => ({
  id,
  playerId: `author-of-${id}`,
  displayName: `Author ${id}`,
  mode: '1v1',
  skillRating: 1200,
  createdAt: Date.now() - minutesAgo * MINUTE_MS,
  expiresAt: Date.now() + 60 * MINUTE_MS,
  ...given,
});

test("the board lists players who look for a game, newest first, and they can be invited to the player's lobby", async () => {
  const { host, text } = await open();
  expect(text()).toContain('No LFG posts yet. Be the first to post!');
  act(() => {
    // 0.99 minutes are 59.4 seconds, still "just now"; the 30 seconds that pass below make it
    // 89.4, hence "1m ago". The mode `relay` and the hero `nobody` are unknown and appear as they
    // are.
    tell('lfg:new', listing('b', 0.99, { mode: 'relay', message: 'Tea?', characters: ['monk', 'nobody'] }));
    tell('lfg:new', listing('a', 61));
  });
  const cards = () => [...host.querySelectorAll('article')].map(({ textContent }) => textContent);
  expect(cards()).toEqual([
    'AAuthor bjust nowrelayTea?ELO 1200Monknobody',
    'AAuthor a1h ago1v1Looking for a gameELO 1200',
  ]);
  await pass(30_000);
  expect(cards()[0]).toContain('1m ago');

  // Puts the player among those in the lobby. Without that the cards have no code to invite to.
  act(() => useLobbyStore.setState({ playerId: 'p1', lobby: lobbyOf('p1') }));
  await press('Invite to my lobby');
  expect(sent).toEqual([['lfg:invite', { listingId: 'b', lobbyCode: 'AB2Z' }]]);
});

// A null path stands for no invitation being offered. In a lobby for two, one other player and the
// returning one fill the table, so nobody can be asked in. An unknown number of players doesn't
// prevent the invitation.
test.each([
  ['one other player', null, { playerCount: 1 }],
  ['nobody', '/lobby/AB2Z', { playerCount: 0 }],
  ['an unknown number of players', '/lobby/AB2Z', { playerCount: null, maxPlayers: null }],
])('with %s in the lobby that the player has left, an invitation leads to %s', async (_, path, seats) => {
  // Entering a lobby and resetting the store leaves the player outside of it, with a lobby to
  // return to. It must happen before the tab is rendered.
  useLobbyStore.getState().setLobby(lobbyOf('p1'));
  useLobbyStore.getState().reset();
  const { host } = await open({ 'GET /api/lobbies/AB2Z': { ...lobby('AB2Z', 'MTG'), ...seats } });
  act(() => tell('lfg:new', listing('b', 1)));
  if (!path) return expect(host.textContent).not.toContain('Invite to my lobby');
  await press('Invite to my lobby');
  expect(sent.at(-1)).toEqual(['lfg:invite', { listingId: 'b', lobbyCode: 'AB2Z' }]);
  expect(address()).toBe(path);
});

const lobbyOf = (id: string) => ({
  code: 'AB2Z',
  title: '',
  visibility: 'public' as const,
  players: [{ id, displayName: 'Me', isHost: true, isReady: false }],
  settings: {},
});

test('a listing has at most five heroes, and can be removed', async () => {
  // The first attempt is refused, the second one below succeeds.
  answers['lfg:create'] = { error: 'Not now' };
  const { text } = await open();
  await press('Post a listing');
  await fill('listing-message', '  Anybody?  ');
  // Five heroes are the limit, so the button of the sixth, Barbarian, is disabled and pressing it
  // does nothing. Pressing Monk again takes it away, which leaves the four expected below.
  for (const hero of ['Monk', 'Ninja', 'Samurai', 'Druid', 'Artificer', 'Barbarian']) await press(hero);
  await press('Monk');
  await press('2v2');
  await press('Post');
  expect(document.querySelector('[role="dialog"]')?.textContent).toContain('Not now');
  expect(sent).toEqual([
    [
      'lfg:create',
      { message: 'Anybody?', mode: '2v2', characters: ['ninja', 'samurai', 'druid', 'artificer'] },
    ],
  ]);

  answers['lfg:create'] = { id: 'mine' };
  // Nothing is filled in again: the dialog stayed open after the refusal and kept its draft.
  await press('Post');
  expect(document.querySelector('[role="dialog"]')).toBeNull();
  act(() => tell('lfg:new', listing('mine', 0, { playerId: 'p1' })));
  expect(text()).toContain('Your listing');
  await press('Remove');
  expect(sent.at(-1)).toEqual(['lfg:remove', 'mine']);
  expect(text()).toContain('Post a listing');
});
