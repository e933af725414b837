/*
 * Runs the real store against a fake socket. The tests call the store's methods, play the service
 * with `tell`, and then compare the state with the messages collected in `sent`. The store and the
 * fake connection are shared by all tests, so `beforeEach` has to unsubscribe, empty the log and
 * reconnect before each one. The session belongs to player p1, which decides which listings and
 * invitations count as the player's own.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { beginSession } from '../core/session/session';
import { fakeConnection } from '../core/testing/fake-connection';
import { useLfgStore } from './lfg-store';

// Vitest moves this call above the imports, so the factory can't use an imported binding and loads
// the fake module itself.
vi.mock(
  '../core/realtime/socket',
  async () => (await import('../core/testing/fake-connection')).fakeSocketModule,
);

const { answers, sent, setConnected, tell } = fakeConnection;
/**
 * Reads the state anew on each call. A snapshot kept in a variable would go on showing the values
 * from before the last `set`.
 */
const store = () => useLfgStore.getState();
/**
 * A negative `expiresIn` makes a listing that has already expired. The default author p2 is
 * somebody other than the player of the session.
 */
const listing = (id: string, expiresIn = 60_000, playerId = 'p2') => ({
  id,
  playerId,
  expiresAt: Date.now() + expiresIn,
});
const board = () => store().listings.map(({ id }) => id);

beforeEach(() => {
  // This must come before the log is emptied: `disconnect` sends `lfg:unsubscribe` if the socket
  // is connected, and that message would otherwise be counted in the next test.
  store().disconnect();
  // Emptied in place, because the fake connection and this file hold the same array.
  sent.length = 0;
  setConnected(true);
  beginSession({ token: 't1', playerId: 'p1', remember: false });
});

test('the board is subscribed to once, again after each interruption, and not after disconnecting', () => {
  store().connect('p1');
  // The second call returns early because `isConnected` is already set. The two messages expected
  // below are therefore one from the first call and one from the reconnect.
  store().connect('p1');
  setConnected(false);
  expect(store().status).toBe('offline');
  setConnected(true);
  expect(sent).toEqual(Array(2).fill(['lfg:subscribe', { playerId: 'p1' }]));
  expect(store().status).toBe('live');

  store().disconnect();
  // `disconnect` has removed the event handlers, so this listing must not reach the board.
  tell('lfg:new', listing('late'));
  expect(store()).toMatchObject({ isConnected: false, status: 'offline', listings: [] });
});

test("listings appear and disappear, and the player's own one is recognised by the player id", () => {
  store().connect('p1');
  // The first listing expired a millisecond ago and is filtered out. That filter applies only to
  // the full list: a single `lfg:new` is added whatever its expiry, which is why 'expired' shows
  // up further down.
  tell('lfg:listings', [listing('old', -1), listing('a'), listing('mine', 60_000, 'p1')]);
  expect(board()).toEqual(['a', 'mine']);
  tell('lfg:new', listing('expired', -1));
  // A listing with a known id replaces the old one and moves to the end, so 'a' goes from first to
  // last place.
  tell('lfg:new', { ...listing('a'), message: 'Again' });
  expect(board()).toEqual(['mine', 'expired', 'a']);
  expect(store().listings.at(-1)).toMatchObject({ message: 'Again' });

  expect(store().myListing?.id).toBe('mine');
  store().removeListing();
  // The first call has already set `myListing` to null, so this one sends nothing.
  store().removeListing();
  // The first message is the subscription made by `connect`, hence the slice.
  expect(sent.slice(1)).toEqual([['lfg:remove', 'mine']]);
  expect([store().myListing, board()]).toEqual([null, ['mine', 'expired', 'a']]);
  tell('lfg:removed', 'mine');
  expect(board()).toEqual(['expired', 'a']);
});

// Each row pairs the service's answer with the result for the caller. An id means success, a known
// code takes precedence over the `error` text sent with it, and an empty answer fails without a
// reason.
test.each<[object, { ok: boolean; error?: string }]>([
  [{ id: 'l1' }, { ok: true }],
  [{ error: 'You are muted.' }, { ok: false, error: 'You are muted.' }],
  [
    { code: 'AGE_RESTRICTED', error: 'x' },
    { ok: false, error: 'Webcam Play is for players 18 and older.' },
  ],
  [{}, { ok: false }],
])('the answer %j to a new listing is %j', async (answer, result) => {
  answers['lfg:create'] = answer;
  tell('lfg:error', { error: 'An older one' });
  expect(await store().createListing('Hi', 'any', ['monk'])).toEqual(result);
  expect(sent.at(-1)).toEqual(['lfg:create', { message: 'Hi', mode: 'any', characters: ['monk'] }]);
  expect(store().chatError).toBe(result.error ?? null);
  expect(store().myListing?.id).toBe(result.ok ? 'l1' : undefined);
  tell('lfg:removed', 'l1');
  // `answers` outlives the test. If this entry stayed, the next test, which needs a service that
  // stays silent, would get an answer.
  delete answers['lfg:create'];
});

test('without an answer, creating a listing fails', async () => {
  expect(await store().createListing('', 'any', [])).toEqual({
    ok: false,
    error: 'No response from the server. Try again.',
  });
});

test('the board shows refusals and how long a mute lasts', () => {
  store().connect('p1');
  const until = new Date(2026, 2, 5, 18, 30);
  // The order of the rows matters: the second one has a code without any text, so the message of
  // the first must remain. An end of the mute that can't be read as a date, or a missing payload,
  // gives the short text without a time.
  const said = [
    ['lfg:error', { error: 'Not now' }, 'Not now'],
    ['lfg:error', { code: 'SOMETHING' }, 'Not now'],
    ['lfg:error', { code: 'AGE_REQUIRED' }, 'Add your date of birth to use Webcam Play.'],
    ['lfg:chat:muted', { until: until.toISOString() }, `You're muted until ${until.toLocaleString()}.`],
    ['lfg:chat:muted', { until: 'soon' }, "You're muted."],
    ['lfg:chat:muted', undefined, "You're muted."],
  ] as const;
  for (const [event, payload, text] of said) {
    tell(event, payload);
    expect(store().chatError).toBe(text);
  }
});

test('invitations to other players are ignored, and each lobby or table appears only once', () => {
  store().connect('p1');
  // Only the target and the code vary. The code alone identifies an invitation, so p1's second
  // 'AB2Z' is dropped, while the one for p2 is ignored before codes are compared.
  const invite = (targetPlayerId: string, lobbyCode: string) =>
    tell('lfg:invite_to', { targetPlayerId, fromName: 'Ada', lobbyCode });
  invite('p2', 'AB2Z');
  invite('p1', 'AB2Z');
  invite('p1', 'AB2Z');
  invite('p1', 'ABCD42');
  expect(store().invitations.map(({ lobbyCode }) => lobbyCode)).toEqual(['AB2Z', 'ABCD42']);
  store().settleInvitation('AB2Z');
  expect(store().invitations).toEqual([{ fromName: 'Ada', lobbyCode: 'ABCD42' }]);

  // When the player comes back from a lobby or table, old invitations are outdated.
  store().disconnect();
  store().connect('p1');
  expect(store().invitations).toEqual([]);
});

test('invitations are not sent without a connection', () => {
  // This works without `connect`, because inviting depends on the socket and not on the
  // subscription to the board.
  expect(store().invitePlayer('l1', 'AB2Z')).toBe(true);
  expect(sent).toEqual([['lfg:invite', { listingId: 'l1', lobbyCode: 'AB2Z' }]]);
  setConnected(false);
  expect(store().invitePlayer('l1', 'AB2Z')).toBe(false);
  expect(sent).toHaveLength(1);
});
