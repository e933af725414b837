/*
 * Tests the friends store against a fake service: how a favourite is marked and taken back, and
 * which friends remain after a failed load or the end of a session. The store is shared by the
 * tests, so a new session begins before each one.
 */
import { beforeEach, expect, test } from 'vitest';
import { beginSession, endSession } from '../../core/session/session';
import { fakeService, refusal } from '../../core/testing/fake-service';
import { useFriendsStore } from './friends-store';

const FRIENDS = [{ friendshipId: 'f1', favorite: false, player: { id: 'p2' } }];
const MARK = 'PATCH /api/friends/f1/favorite';

const { getState } = useFriendsStore;
const isFavorite = () => getState().friends?.[0]?.favorite;

beforeEach(() => beginSession({ token: 't1', playerId: 'p1', remember: false }));

test('a favourite is marked at once, and not any more when the service refuses', async () => {
  fakeService({ 'GET /api/friends': FRIENDS, [MARK]: {} });
  await getState().loadFriends();
  // Not awaited yet, so the next check sees the mark before the service has answered.
  const saving = getState().setFavorite('f1', true);
  expect(isFavorite()).toBe(true);
  await saving;
  expect(isFavorite()).toBe(true);

  fakeService({ [MARK]: refusal(500) });
  await getState().setFavorite('f1', false);
  expect(isFavorite()).toBe(true);
});

test('a load that fails keeps the friends, and the next player gets none of them', async () => {
  fakeService({ 'GET /api/friends': FRIENDS });
  await getState().loadFriends();
  fakeService({ 'GET /api/friends': refusal(500, []) });
  await getState().loadFriends();
  expect(getState().friends).toHaveLength(1);

  fakeService({
    'GET /api/friends': () => {
      // Ends the session while the request is under way, so the answer arrives for a player who
      // has left and must not be stored.
      endSession();
      return FRIENDS;
    },
  });
  await getState().loadFriends();
  expect(getState().friends).toBeNull();
});
