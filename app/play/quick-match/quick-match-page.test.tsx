/*
 * Tests the quick match page as a player uses it: the buttons are pressed by their text, and the
 * visible text, the focus and the route are checked. `open` renders the page in a small router,
 * `own` sets the hero collection, and `fakeConnection` plays the part of the matchmaking service.
 * The real stores run behind the page, so a press on 'Find Match' goes through the real join.
 * Before each test the player has a profile, four heroes, a camera and a microphone.
 */
import { act } from 'react';
import { Link, MemoryRouter, Route, Routes } from 'react-router';
import { beforeEach, expect, onTestFinished, test, vi } from 'vitest';
import { PlayerRecord } from '#shared/api/players';
import { type Read, read } from '#shared/lib/reading';
import { ALL_HEROES } from '../../content/heroes/hero-list';
import { usePackStore } from '../../content/packs/pack-store';
import { useProfileStore } from '../../core/profile/profile-store';
import { press } from '../../core/testing/controls';
import { fakeConnection } from '../../core/testing/fake-connection';
import { fakeService } from '../../core/testing/fake-service';
import { render } from '../../core/testing/render';
import { useMonitoringStore } from '../../media/camera-profiles/monitoring-store';
import { QuickMatchPage } from './quick-match-page';

// The fake is imported inside the factory, because Vitest moves this call above the imports at the
// top.
vi.mock('../../core/realtime/socket', async () => {
  const { fakeSocketModule } = await import('../../core/testing/fake-connection');
  return fakeSocketModule;
});
vi.mock('../../core/session/safety-consent', async (original) => ({
  ...(await original<object>()),
  // Consent counts as given, so a join goes straight to the service.
  hasSafetyConsent: () => true,
}));

/**
 * One hero more than `chooseHeroes` picks, so one always remains unchosen.
 */
const HEROES = ALL_HEROES.slice(0, 4);

/**
 * Replaces the whole profile. A second call with fewer slugs acts like a hero leaving the
 * collection while the page is open.
 */
function own(slugs: readonly string[]): void {
  const { output } = read(PlayerRecord, { id: 'ada', displayName: 'Ada', collection: slugs });
  useProfileStore.setState({ profile: output as Read<typeof PlayerRecord>, isLoading: false });
}

beforeEach(() => {
  fakeService({});
  // An answer without an error keeps the search running until the test cancels it or sends an
  // event.
  fakeConnection.answers['matchmaking:join'] = {};
  own(HEROES.map(({ slug }) => slug));
  const device = { deviceId: 'd1', label: 'Lens', groupId: '', kind: 'videoinput', toJSON() {} } as const;
  useMonitoringStore.setState({
    availableCameras: [device],
    availableMicrophones: [device],
    // Does nothing, so that a refresh can't replace the devices set here.
    refreshCameras: async () => {},
  });
});

/**
 * The links stand outside the routes and therefore stay usable after the page has been left. The
 * draft route shows whether a found match was opened.
 */
async function open() {
  const { host } = await act(async () =>
    render(
      <MemoryRouter initialEntries={['/matchmaking']}>
        <Link to="/profile">Elsewhere</Link>
        <Link to="/matchmaking">Back to the search</Link>
        <Routes>
          <Route path="/matchmaking" element={<QuickMatchPage />} />
          <Route path="/profile" element="The profile" />
          <Route path="/draft/:code" element="The draft" />
        </Routes>
      </MemoryRouter>,
    ),
  );
  return host;
}

async function chooseHeroes() {
  await press('Continue to Roster');
  for (const { name } of HEROES.slice(0, 3)) await press(name);
}

test("while the profile is loading, the page doesn't ask the player to create one", async () => {
  // A missing profile has two meanings, and `isLoading` tells them apart: not known yet, or really
  // absent.
  useProfileStore.setState({ profile: null, isLoading: true });
  const host = await open();
  expect(host.textContent).not.toContain('You need a profile');
  act(() => useProfileStore.setState({ isLoading: false }));
  expect(host.textContent).toContain('You need a profile');
});

test('the heading of each step gets the focus', async () => {
  await open();
  for (const [button, heading] of [
    ['Continue to Roster', 'Pick 3 heroes from your collection'],
    ['Back', 'Match type'],
  ] as const) {
    // The focus is checked going forward and then back, since the heading changes in both
    // directions.
    await press(button);
    expect(document.activeElement?.textContent).toBe(heading);
  }
});

test('a hero that is removed from the collection is removed from the roster, too', async () => {
  const host = await open();
  await chooseHeroes();
  const chosen = () => host.querySelectorAll('.qlmr-roster__slot.is-filled').length;
  expect(chosen()).toBe(3);
  // Removes the first of the three chosen heroes, so two slots stay filled. The fourth hero is
  // still owned but doesn't move up into the gap.
  act(() => own(HEROES.slice(1).map(({ slug }) => slug)));
  expect(chosen()).toBe(2);
});

test('after cancelling a search all choices can be changed', async () => {
  const host = await open();
  await chooseHeroes();
  await press('Confirm Roster');
  await press('Find Match');
  await press('Cancel Search');
  // Cancelling returns to the locked roster of step 3. This button leads from there to step 1,
  // where the style can be changed.
  await press('Change style');
  // This style needs one hero instead of three, which the heading of the roster step shows below.
  await act(async () => host.querySelector<HTMLElement>('[data-value="select"]')?.click());
  await press('Continue to Roster');
  expect(host.textContent).toContain('Pick 1 hero from your collection');
});

test('an accepted match opens after two seconds, unless the player has left the page', async () => {
  vi.useFakeTimers();
  const host = await open();
  await chooseHeroes();
  await press('Confirm Roster');
  await press('Find Match');
  const opponent = { displayName: 'Bea', skillRating: 1200 };
  act(() => fakeConnection.tell('matchmaking:matched', { lobbyCode: 'AB2Z', opponent }));
  // Stops one millisecond before the two seconds are over, when the page must still be waiting.
  // The next advance reaches the limit exactly.
  await act(async () => vi.advanceTimersByTimeAsync(1999));
  expect(host.textContent).toContain('Joining lobby...');
  await act(async () => vi.advanceTimersByTimeAsync(1));
  expect(host.textContent).toContain('The draft');

  const announcer = document.querySelector('[data-announcer]');
  expect(announcer?.textContent).toBe('Match Found! Bea. Joining lobby...');
  // Emptied by hand, so that text found here later can only come from the second visit.
  announcer?.replaceChildren();
  await press('Back to the search');
  await act(async () => vi.advanceTimersByTimeAsync(0));
  // The previous match must not be rendered again, not even for a moment.
  expect(announcer?.textContent).toBe('');
  act(() => fakeConnection.tell('matchmaking:matched', { lobbyCode: 'CD3E', opponent }));
  // Leaves before the two seconds are over. The minute that follows would reveal a timer that
  // still opens the draft.
  await press('Elsewhere');
  await act(async () => vi.advanceTimersByTimeAsync(60_000));
  expect(host.textContent).toContain('The profile');
});

test("if the pack of the last game isn't installed, another game is selected", async () => {
  // `desktopBridge` is a global, so it is removed after the test and can't affect other tests.
  vi.stubGlobal('desktopBridge', {});
  onTestFinished(() => void vi.unstubAllGlobals());
  // Only the MTG pack is installed. `loadInstalled` is replaced, so that a load can't overwrite
  // this map.
  const installedPacks = new Map([['mtg', { id: 'mtg', version: '1', path: '' }]]);
  usePackStore.setState({ installedPacks, installedLoaded: true, loadInstalled: async () => {} });
  const host = await open();
  expect(host.querySelector('[role="radio"][data-value="MTG"]')?.getAttribute('aria-checked')).toBe('true');
});
