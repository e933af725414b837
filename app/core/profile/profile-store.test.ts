/*
 * Tests the profile store against a fake service: loading with its fallbacks, edits, merging of
 * collections, messages from other windows and a change of player. All tests share one store, so
 * those that need a profile load it first. `fakeService` sets the answers for the requests that
 * follow and returns the list of those requests, which shows what the store really sent.
 */
import { beforeEach, expect, test } from 'vitest';
import { SERVER_ORIGIN } from '../api/origin';
import { beginSession, currentSession, endSession, sessionPlayerId } from '../session/session';
import { fakeService, refusal } from '../testing/fake-service';
import { useProfileStore } from './profile-store';

/**
 * Has a relative picture path and lacks `tags` and `activePortraitBorder`, because the first test
 * expects all three to be completed on loading.
 */
const RECORD = {
  id: 'p1',
  displayName: 'Rolf',
  avatarUrl: 'avatars/1.png',
  bio: 'Plays on Tuesdays',
  cosmetics: { activeHealColor: 'blue' },
  collection: ['monk'],
  links: { discord: 'rolf' },
};

const { getState } = useProfileStore;

// Some tests end the session or switch to another player id, so each one signs in as `p1` again.
beforeEach(() => beginSession({ token: 't1', playerId: 'p1', remember: true }));

test('the profile is loaded from the player’s record', async () => {
  fakeService({ 'GET /api/players/p1': RECORD });
  await getState().loadProfile();
  expect(getState()).toMatchObject({
    isLoading: false,
    profile: {
      avatarUrl: `${SERVER_ORIGIN}/avatars/1.png`,
      cosmetics: { activePortraitBorder: 'none', activeHealColor: 'blue' },
      tags: [],
    },
  });
});

test('without the record the account is used, and if that fails too, the player stays signed in', async () => {
  fakeService({ 'GET /api/players/p1': refusal(404), 'GET /api/auth/me': { id: 'p9', displayName: 'Rolf' } });
  await getState().loadProfile();
  expect(getState().profile).toMatchObject({ id: 'p9', eloRating: 1200, bio: null });
  // The id comes from the account's answer: the session began with `p1`, whose record was refused.
  expect(sessionPlayerId()).toBe('p9');

  // A server error leaves the record undefined instead of null. Only null signs the player out, so
  // `p9` stays. The two requests are the one for the player and the one for the account.
  const requests = fakeService({ 'GET /api/auth/me': refusal(500) });
  await getState().loadProfile();
  expect(requests).toHaveLength(2);
  expect(getState()).toMatchObject({ profile: null, error: null, isLoading: false });
  expect(sessionPlayerId()).toBe('p9');
});

test('if the service refuses the session, it ends, so that no second profile is created in it', async () => {
  fakeService({ 'GET /api/players/p1': refusal(401), 'GET /api/auth/me': refusal(401) });
  await getState().loadProfile();
  expect(currentSession()).toBeNull();
  expect(getState()).toMatchObject({ profile: null, isLoading: false });
});

test('a guest keeps their profile after a restart', async () => {
  endSession();
  fakeService({ 'POST /api/players': refusal(400, { error: 'displayName: too short' }) });
  // `createProfile` stores the message and also throws, so both are checked. The service's own
  // reason isn't shown.
  await expect(getState().createProfile('R')).rejects.toThrow('Failed to create profile');
  expect(getState().error).toBe('Failed to create profile');
  fakeService({ 'POST /api/players': { id: 'p7', displayName: 'Rolf' } });
  await getState().createProfile('Rolf');
  expect(localStorage.getItem('vyr_playerId')).toBe('p7');
});

// An empty name or a missing picture falls back to the old value, whereas a null `bio` is a valid
// change. The empty `collection` in the answer must not reach the profile.
test('an edit only changes the fields of its answer', async () => {
  fakeService({
    'GET /api/players/p1': RECORD,
    'PATCH /api/players/p1': { bio: null, links: null, displayName: '', avatarUrl: null, collection: [] },
  });
  await getState().loadProfile();
  await getState().updateProfile({ bio: null });
  expect(getState().profile).toMatchObject({
    bio: null,
    displayName: 'Rolf',
    avatarUrl: `${SERVER_ORIGIN}/avatars/1.png`,
    cosmetics: { activeHealColor: 'blue' },
    collection: ['monk'],
  });
  expect(getState().profile?.links).toEqual({});

  fakeService({ 'PATCH /api/players/p1': refusal(500) });
  await getState().updateProfile({ bio: 'New' });
  expect(getState()).toMatchObject({ error: 'Save failed (500)', profile: { bio: null } });
});

test('a record that was requested before a change doesn’t undo it', async () => {
  // Replaced by the fake as soon as a load is requested, so that the test decides when the old
  // record arrives.
  let answerLoad = (_answer: object) => {};
  fakeService({ 'GET /api/players/p1': RECORD });
  await getState().loadProfile();
  fakeService({
    'GET /api/players/p1': () => new Promise((resolve) => (answerLoad = resolve)),
    'PATCH /api/players/p1': { bio: 'New' },
  });
  // Both changes mark all loads begun so far as outdated. If the pending load has number 5,
  // `outdated` becomes 5, and its late answer is dropped because 5 <= 5. As that load then sets
  // nothing, the change itself has to reset `isLoading`.
  for (const change of [
    () => getState().updateProfile({ bio: 'New' }),
    () => getState().toggleCharacter('bard', true),
  ]) {
    const loading = getState().loadProfile();
    await change();
    answerLoad(RECORD);
    await loading;
  }
  expect(getState()).toMatchObject({
    isLoading: false,
    profile: { bio: 'New', collection: ['monk', 'bard'] },
  });
});

test('a saved collection is loaded again', async () => {
  const requests = fakeService({
    'GET /api/players/p1': RECORD,
    'PUT /api/players/p1/collection': refusal(400, { error: 'No such hero' }),
  });
  await getState().loadProfile();
  getState().toggleCharacter('monk', false);
  await getState().setCollection([]);
  // A refused save keeps the player's unsaved choice, here the empty collection.
  expect(getState()).toMatchObject({ error: 'No such hero', profile: { collection: [] } });

  fakeService({ 'GET /api/players/p1': RECORD, 'PUT /api/players/p1/collection': new Response() });
  await getState().setCollection(['monk']);
  // The edit itself applies no fields, so `monk` can only come from the load that follows the
  // save.
  expect(getState()).toMatchObject({ error: null, profile: { collection: ['monk'] } });
  // This list belongs to the first fake, so its last entry is the refused save.
  expect(requests.at(-1)?.body).toEqual({ characterIds: [] });
});

test.each([
  ['nothing', {}],
  ['only an empty record', { 'GET /api/players/p1': {} }],
])('a collection is saved immediately and whole, even if %s can be loaded', async (_, answers) => {
  fakeService({ 'GET /api/players/p1': RECORD });
  await getState().loadProfile();
  const requests = fakeService({ ...answers, 'PUT /api/players/p1/collection': new Response() });
  await getState().setCollection(['monk', 'bard']);
  // Searches for the PUT because the store loads the profile again after saving, so it isn't the
  // last request.
  const saved = () => requests.find(({ call }) => call.startsWith('PUT'))?.body;
  expect(saved()).toEqual({ characterIds: ['monk', 'bard'] });
  expect(getState().error).toBeNull();
});

test('saving a collection keeps heroes that were added on another device meanwhile', async () => {
  fakeService({ 'GET /api/players/p1': { ...RECORD, collection: ['monk', 'bard'] } });
  await getState().loadProfile();
  // The first toggle remembers `monk` and `bard` as the saved collection. The merge compares
  // against that and not against the profile, which now only has `bard`. So `monk` counts as
  // removed here, and `ninja`, found only in the newest record, as added elsewhere.
  getState().toggleCharacter('monk', false);
  const requests = fakeService({
    'GET /api/players/p1': { ...RECORD, collection: ['monk', 'bard', 'ninja'] },
    'PUT /api/players/p1/collection': new Response(),
  });
  await getState().setCollection(['bard']);
  expect(requests.map(({ body }) => body)).toContainEqual({ characterIds: ['bard', 'ninja'] });
});

test("changes in another window appear here, but don't replace unsaved ticks", async () => {
  // A channel doesn't receive its own messages, but other channels of the same name do, even in
  // the same window. This one can therefore play the other window.
  const otherWindow = new BroadcastChannel('qlmr.profile');
  fakeService({ 'GET /api/players/p1': RECORD });
  await getState().loadProfile();
  fakeService({ 'GET /api/players/p1': { ...RECORD, collection: ['monk', 'bard'] } });
  otherWindow.postMessage('p1');
  await expect.poll(() => getState().profile?.collection).toEqual(['monk', 'bard']);

  getState().toggleCharacter('bard', false);
  const requests = fakeService({ 'GET /api/players/p1': RECORD });
  // An ignored message leaves no trace, so a further listener tells when it was delivered. Without
  // this wait, the empty request list would prove nothing.
  const heard = new Promise((resolve) => {
    new BroadcastChannel('qlmr.profile').onmessage = resolve;
  });
  otherWindow.postMessage('p1');
  await heard;
  expect(requests).toEqual([]);
});

test('the next player sees nothing of the previous one', async () => {
  fakeService({ 'GET /api/players/p1': RECORD });
  await getState().loadProfile();
  endSession();
  expect(getState()).toMatchObject({ profile: null, isLoading: false });

  beginSession({ token: 't1', playerId: 'p1', remember: true });
  fakeService({
    'GET /api/players/p1': () => {
      // The next player signs in while the record of `p1` is still on its way, so the answer
      // reaches a store whose session has ended and must be dropped.
      beginSession({ token: 't2', playerId: 'p2', remember: true });
      return RECORD;
    },
  });
  await getState().loadProfile();
  // The next player's profile isn't loaded yet.
  expect(getState()).toMatchObject({ profile: null, isLoading: true });
  expect(sessionPlayerId()).toBe('p2');
});
