/*
 * Runs the whole profile page against a fake service and checks which tabs open, what is hidden
 * and what is sent. `open` renders the page at an address in a memory router and waits for the
 * first answers. A test can call `fakeService` again midway to change what the server answers
 * next, as for a retry or an edit from another device. The signed-in player is `p1` throughout, so
 * `p2` and `p9` are seen as other players.
 */
import { act } from 'react';
import { MemoryRouter, Route, Routes } from 'react-router';
import { beforeAll, beforeEach, expect, test, vi } from 'vitest';
import { useProfileStore } from '../../core/profile/profile-store';
import { beginSession } from '../../core/session/session';
import { Address, address } from '../../core/testing/address';
import { fill, press, pressKey, submitForm } from '../../core/testing/controls';
import { fakeService, refusal } from '../../core/testing/fake-service';
import { loadParts } from '../../core/testing/parts';
import { render } from '../../core/testing/render';
import { ProfilePage } from './profile-page';

// Replaces the socket module with a fake, so that the page opens no real connection.
vi.mock(
  '../../core/realtime/socket',
  async () => (await import('../../core/testing/fake-connection')).fakeSocketModule,
);

/**
 * The signed-in player, as the id matches the session below.
 */
const ADA = {
  id: 'p1',
  displayName: 'Ada',
  skillRatings: { MTG: 1310, LORCANA: null },
  collection: ['monk'],
};
/**
 * Someone else's profile, with the two flags that the friend request test looks for on the page.
 */
const BEA = { id: 'p2', displayName: 'Bea', isSample: true, collectionPrivate: true };

beforeAll(loadParts);
// The store is shared by the tests of this file, so a profile left from the last one would be
// shown at once.
beforeEach(() => {
  useProfileStore.getState().reset();
  beginSession({ token: 't1', playerId: 'p1', remember: true });
});

/**
 * `tabs` and `chosen` are functions, so that they read the page anew after each action.
 */
async function open(path: string) {
  const { host } = render(
    <MemoryRouter initialEntries={[path]}>
      <Address />
      <Routes>
        <Route path="*" element={<ProfilePage />} />
      </Routes>
    </MemoryRouter>,
  );
  // Lets the pending answers arrive and React render them before the test looks at the page.
  await act(async () => {});
  const tabs = () => [...host.querySelectorAll('.qlmr-tabs__tab')].map((tab) => tab.textContent?.trim());
  const chosen = () => host.querySelector('[aria-selected="true"]')?.textContent?.trim();
  return { host, tabs, chosen };
}

// The last column is the number of tabs: 7 for the player's own profile, 6 for another's. The
// collection tab is requested for `p2` but isn't among those 6, so Overview opens, as it does for
// an unknown name. In `/achievements?tab=heroes` the query wins over the path.
test.each([
  ['/profile?player=p1', 'Overview', 7],
  ['/achievements', 'Achievements', 7],
  ['/achievements?tab=heroes', 'Heroes', 7],
  ['/profile?player=p2&tab=collection', 'Overview', 6],
  ['/profile?tab=nonsense', 'Overview', 7],
])('%s opens the tab %s of %i', async (path, tab, count) => {
  fakeService({ 'GET /api/players/p1': ADA, 'GET /api/players/p2': BEA });
  const { tabs, chosen } = await open(path);
  expect(chosen()).toBe(tab);
  expect(tabs()).toHaveLength(count);
});

test('arrow keys select the next tab and change the address', async () => {
  fakeService({ 'GET /api/players/p1': ADA });
  const { host, chosen } = await open('/profile?game=MTG');
  // The key press needs a focused element, here the selected tab.
  host.querySelector<HTMLElement>('[aria-selected="true"]')?.focus();
  // Overview is the first tab, so going left wraps around to the last one.
  await act(async () => void pressKey('ArrowLeft'));
  expect(chosen()).toBe('Match History');
  // The `game` parameter has to survive the change of tab.
  expect(address()).toBe('/profile?game=MTG&tab=match-history');
});

test('a private collection is hidden, and a friend request is sent only once', async () => {
  // The returned list records the requests, each with its `call`, such as "POST
  // /api/friends/request", and its body.
  const requests = fakeService({
    'GET /api/players/p2': BEA,
    'GET /api/friends': [],
    'GET /api/friends/requests?direction=all': [],
    'POST /api/friends/request': { autoAccepted: false },
  });
  const { host } = await open('/profile?player=p2');
  expect(host.textContent).toContain('This player keeps their collection private.');
  expect(host.querySelector('h1')?.textContent).toContain('Sample');
  await press('Add Friend');
  expect(host.textContent).toContain('Requested');
  // The whole list is compared, so a second POST would fail the test.
  expect(requests.filter(({ call }) => call.startsWith('POST'))).toMatchObject([
    { body: { receiverId: 'p2' } },
  ]);
});

test('a player without statistics of Dice Throne still has those of other games', async () => {
  const played = { gamesPlayed: 7, wins: 4, losses: 3 };
  // The inner `stats` is null while the answer itself isn't. The tab must check only the latter,
  // or the 7 Magic games would be hidden.
  const stats = { stats: null, combined: played, byGame: { MTG: played } };
  fakeService({ 'GET /api/players/p2': BEA, 'GET /api/stats/p2': stats });
  const { host } = await open('/profile?player=p2&tab=game-stats');
  expect(host.textContent).not.toContain('No stats available yet.');
});

test('saving a profile keeps changes made on another device meanwhile', async () => {
  fakeService({ 'GET /api/players/p1': { ...ADA, bio: 'Old', links: { twitch: 'ada' } } });
  await open('/profile');
  await press('Edit Profile');
  await fill('tagline', 'Rolls first');
  // The server's state by the time of saving: name, bio and links differ from what the form was
  // opened with.
  const newest = { ...ADA, displayName: 'Adelaide', bio: 'New', links: { twitch: 'ada', discord: 'ada#1' } };
  // Installed after the form was filled in, so only requests made on saving can see the newer
  // profile.
  const requests = fakeService({ 'GET /api/players/p1': newest, 'PATCH /api/players/p1': {} });
  await submitForm();
  // The last request has to join the one edited field with the newer values. Sending the form's
  // old values would bring back "Old" and drop the Discord link.
  expect(requests.at(-1)?.body).toMatchObject({
    displayName: 'Adelaide',
    tagline: 'Rolls first',
    bio: 'New',
    links: { twitch: 'ada', discord: 'ada#1' },
  });
});

test('parts of a profile that failed to load can be loaded again', async () => {
  // The history has no answer here, so its part falls back to an empty list and the data counts as
  // partial. Without that there would be no button to press below.
  fakeService({ 'GET /api/players/p2': BEA });
  const { host } = await open('/profile?player=p2&tab=match-history');
  expect(host.textContent).toContain('No matches yet');
  const match = { id: 'm1', result: 'WIN', game: { gameType: 'MTG', mode: '1v1', startedAt: '' } };
  fakeService({ 'GET /api/players/p2': BEA, 'GET /api/stats/p2/history?limit=50': [match] });
  await press('Try again');
  expect(host.textContent).toContain('Magic: The Gathering');
});

// Three failures in a row: an unknown player, a server error on the player's own profile, and a
// refused creation.
test("an unknown player isn't found, and an account without a profile can create one", async () => {
  fakeService({});
  const unknown = await open('/profile?player=p9');
  expect(unknown.host.textContent).toContain('Player not found');
  fakeService({ 'GET /api/players/p9': { displayName: 'Cy' } });
  await press('Try again');
  expect(unknown.host.querySelector('h1')?.textContent).toContain('Cy');

  // A server error doesn't prove that there is no profile, so the page must offer a retry and not
  // the form. The 404 further down does lead to the form.
  fakeService({ 'GET /api/auth/me': refusal(500) });
  const own = await open('/profile');
  expect(own.host.textContent).toContain('Could not load your profile.');
  fakeService({ 'GET /api/auth/me': refusal(404, { error: 'No such player' }) });
  // Searches only within `own.host`, since this test has rendered two pages.
  await act(async () => own.host.querySelector('button')?.click());
  expect(own.host.textContent).toContain('Create Your Profile');

  fakeService({ 'POST /api/players': refusal(400) });
  await fill('displayName', 'Adelaide');
  await press('Create Profile');
  expect(own.host.textContent).toContain('Failed to create profile');
  // Holds only if the form stays mounted during the request, because the typed name is its local
  // state.
  expect(own.host.querySelector('input')?.value).toBe('Adelaide');
});
