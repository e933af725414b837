/*
 * Drives the friends store through its public actions against a fake service whose answers are
 * keyed by method and path. The tests share one store, and some expect `friends` to be null at the
 * end, so each depends on starting without the data of the one before. Where timing matters, a
 * request is left unawaited or its answer is held back.
 */
import { beforeEach, expect, test } from 'vitest';
import { beginSession, endSession } from '../core/session/session';
import { fakeService, refusal } from '../core/testing/fake-service';
import { useFriendsStore } from './friends-store';

const FRIENDS = [{ friendshipId: 'f1', favorite: false, player: { id: 'p2' } }];
const REQUESTS = [{ id: 'r1', sender: { id: 'p3' } }];
const MARK = 'PATCH /api/friends/f1/favorite';

const { getState } = useFriendsStore;
const isFavorite = () => getState().friends?.[0]?.favorite;

beforeEach(() => beginSession({ token: 't1', playerId: 'p1', remember: false }));

test('a favourite is marked immediately, and unmarked if the service refuses', async () => {
  fakeService({ 'GET /api/friends': FRIENDS, [MARK]: {} });
  await getState().loadFriends();
  // Not awaited yet, so the next line sees the mark that is set before the service answers.
  const saving = getState().setFavorite('f1', true);
  expect(isFavorite()).toBe(true);
  await saving;
  expect(isFavorite()).toBe(true);

  fakeService({ [MARK]: refusal(403, { error: 'favorite: not yours' }) });
  await getState().setFavorite('f1', false);
  expect(isFavorite()).toBe(true);
  expect(getState().error).toBe('Failed to update favorite');

  // The second call returns at once because the first is still running, and the failure of the
  // first restores true. If both ran, the second would fail last and undo its true to false.
  await Promise.all([false, true].map((favorite) => getState().setFavorite('f1', favorite)));
  expect(isFavorite()).toBe(true);
});

test("a failed request keeps the friends, and the next player doesn't see them", async () => {
  fakeService({ 'GET /api/friends': FRIENDS });
  await getState().loadFriends();
  fakeService({ 'GET /api/friends': refusal(500, []) });
  await getState().loadFriends();
  expect(getState()).toMatchObject({ friends: [{}], error: 'Failed to load friends', isLoading: false });

  fakeService({
    'GET /api/friends': () => {
      // The session ends while the request is running, so the answer arrives for a player who is
      // gone and must not be stored.
      endSession();
      return FRIENDS;
    },
  });
  await getState().loadFriends();
  expect(getState()).toMatchObject({ friends: null, error: null });
});

test('a search needs two letters, and only the answer to the last one counts', async () => {
  // Receives the resolver of the first search, so that the test can answer it after the second has
  // finished.
  let answerFirst = (_found: object) => {};
  const requests = fakeService({
    'GET /api/friends/search?q=ad': () => new Promise<object>((resolve) => (answerFirst = resolve)),
    'GET /api/friends/search?q=ada%20b': [{ id: 'p2', displayName: 'Ada B' }],
  });
  const first = getState().search('ad');
  await getState().search('ada b');
  answerFirst([{ id: 'p9' }]);
  await first;
  expect(getState()).toMatchObject({ searchResults: [{ id: 'p2' }], isSearching: false });

  // Trimmed, this is one letter. It clears the results without a request, so the count below stays
  // at 2.
  await getState().search(' a ');
  expect(getState()).toMatchObject({ searchResults: [], isSearching: false });
  expect(requests).toHaveLength(2);
});

// Each row gives the answer, the marks on the found player and the paths loaded afterwards. An
// automatically accepted request loads the friends too, and a refused one loads nothing and shows
// the text of the service.
test.each([
  [{ autoAccepted: true }, { isPending: true, isFriend: true }, ['/api/friends', '/api/friends/requests']],
  [{}, { isPending: true, isFriend: false }, ['/api/friends/requests']],
  [refusal(409, { error: 'You are friends.' }), { isPending: false, isFriend: false }, []],
])('the search result after a friend request with the answer %j', async (answer, seen, loads) => {
  const requests = fakeService({
    'GET /api/friends/search?q=ada': [{ id: 'p2' }],
    'POST /api/friends/request': answer,
    'GET /api/friends': FRIENDS,
    'GET /api/friends/requests': REQUESTS,
  });
  await getState().search('ada');
  await getState().sendRequest('p2');
  expect(getState().searchResults).toMatchObject([seen]);
  expect(getState().error).toBe(loads.length === 0 ? 'You are friends.' : null);
  // The first two requests are the search and the friend request itself.
  expect(requests.slice(2).map(({ call }) => call)).toEqual(loads.map((path) => `GET ${path}`));
});

// A 400 sets no error, because the request was already answered. A 500 does, and its text must
// survive the reloading that follows.
test.each([
  ['accept', 200, null],
  ['accept', 400, null],
  ['accept', 500, 'Failed to accept'],
  ['decline', 500, 'Failed to decline'],
] as const)(
  'after a request to %s that is answered with %i, the lists are loaded again',
  async (verb, status, error) => {
    fakeService({
      [`PATCH /api/friends/r1/${verb}`]: refusal(status, { error: 'request: expired' }),
      'GET /api/friends': FRIENDS,
      'GET /api/friends/requests': REQUESTS,
    });
    await (verb === 'accept' ? getState().acceptRequest('r1') : getState().declineRequest('r1'));
    expect(getState()).toMatchObject({ error, requests: [{ id: 'r1' }] });
    // Only accepting reads the friends again; declining leaves them unloaded.
    expect(getState().friends).toEqual(verb === 'accept' ? [expect.anything()] : null);
  },
);

test('accepting a request and ending a friendship update the search results', async () => {
  fakeService({
    'GET /api/friends/search?q=ada': [{ id: 'p3', isPending: true }],
    'GET /api/friends/requests': REQUESTS,
    'PATCH /api/friends/r1/accept': {},
    'GET /api/friends': [{ friendshipId: 'f3', player: { id: 'p3' } }],
    'DELETE /api/friends/f3': {},
  });
  // The requests must be loaded before accepting: the store finds the sender p3 of r1 in them, and
  // without that id it couldn't update the search result. Likewise, removing f3 relies on the
  // friends that accepting has loaded.
  await getState().loadRequests();
  await getState().search('ada');
  await getState().acceptRequest('r1');
  expect(getState().searchResults).toMatchObject([{ isPending: false, isFriend: true }]);
  await getState().removeFriend('f3');
  expect(getState().searchResults).toMatchObject([{ isPending: false, isFriend: false }]);
});
