/*
 * Drives the live game store through its own methods against a fake service and checks the state
 * that is left. The tests share one store, so they rely on the sign-in before each of them to
 * start again from an empty state with launchPending set.
 */
import { beforeEach, expect, test } from 'vitest';
import { useAuthStore } from '../session/auth-store';
import { beginSession } from '../session/session';
import { fakeService, refusal } from '../testing/fake-service';
import { useLiveGameStore } from './live-game-store';

const GAME = { roomCode: 'ABC', gameType: 'MTG', isStarted: true, opponents: ['Ada'], connected: false };

const { getState } = useLiveGameStore;

function signIn() {
  beginSession({ token: 't1', playerId: 'p1', remember: false });
  useAuthStore.setState({ isAuthenticated: true });
}

/**
 * Without an argument the fake service has no answer for the route, which stands for a failed
 * refresh.
 */
async function refreshWith(answer?: object) {
  fakeService(answer ? { 'GET /api/me/live-game': answer } : {});
  await getState().refresh();
}

beforeEach(signIn);

test('the player is only asked to rejoin if the first answer after signing in contains a match', async () => {
  await refreshWith();
  // The failed request left launchPending true, so this counts as the first answer and opens the
  // prompt.
  await refreshWith({ game: GAME });
  expect(getState()).toMatchObject({ live: { roomCode: 'ABC' }, launchPrompt: true });

  signIn();
  await refreshWith({ game: null });
  // The empty answer before has used up launchPending, so a match found now leaves launchPrompt
  // false.
  await refreshWith({ game: GAME });
  expect(getState()).toMatchObject({ live: { roomCode: 'ABC' }, launchPrompt: false });
});

test('a match that has ended is removed before the service answers', async () => {
  await refreshWith({ game: GAME });
  fakeService({ 'GET /api/me/live-game': { game: { ...GAME, roomCode: 'OTHER' } } });
  getState().end('ABC');
  // There is no await before this check: end() clears the match at once, and its own refresh
  // brings the other one later.
  expect(getState().live).toBeNull();
  await expect.poll(() => getState().live?.roomCode).toBe('OTHER');
});

test('a failed refresh keeps the match, and signing out removes it', async () => {
  await refreshWith({ game: GAME });
  getState().dismiss('ABC');
  await refreshWith(refusal(500, { game: null }));
  await refreshWith(new Response('<html>'));
  expect(getState()).toMatchObject({ live: { roomCode: 'ABC' }, dismissedRooms: ['ABC'] });

  useAuthStore.getState().logout();
  // After logging out, refresh() returns before it sends a request, so launchPending stays true
  // for the next player.
  await refreshWith({ game: GAME });
  expect(getState()).toMatchObject({ live: null, dismissedRooms: [], launchPending: true });
});
