/*
 * Mounts the whole frame in a memory router and checks behavior that spans several of its parts,
 * such as navigation, polling, sign-in, keyboard use, scrolling and the right rail. Requests go to
 * a fake service whose answers each test chooses, and the socket is a fake that the tests connect
 * by hand. The timers are fake too, so polls happen only when a test advances the clock. Where a
 * state is hard to reach through the page, a test sets it in the store directly.
 */
import { act, type ReactNode } from 'react';
import { MemoryRouter, useNavigate } from 'react-router';
import { afterEach, beforeAll, beforeEach, expect, test, vi } from 'vitest';
import { useRulesPanelStore } from '../../content/rules/panel/rules-panel-store';
import { ModalOverlay } from '../../core/kit/overlays/modal-overlay';
import { useProfileStore } from '../../core/profile/profile-store';
import { useAuthStore } from '../../core/session/auth-store';
import { beginSession, sessionToken } from '../../core/session/session';
import { press, pressKey } from '../../core/testing/controls';
import { fakeConnection } from '../../core/testing/fake-connection';
import { fakeService, refusal } from '../../core/testing/fake-service';
import { loadParts } from '../../core/testing/parts';
import { render } from '../../core/testing/render';
import { AppShell } from './shell-layout';

vi.mock(
  '../../core/realtime/socket',
  async () => (await import('../../core/testing/fake-connection')).fakeSocketModule,
);
// The tests only need to know whether the rules panel is open, so its content is replaced by
// nothing.
vi.mock('../../content/rules/panel/rules-site', () => ({ RulesSite: () => null }));

beforeAll(loadParts);

beforeEach(() => {
  vi.useFakeTimers();
  // Both are needed: the session holds the token that sessionToken returns, and the auth store
  // holds what the components subscribe to.
  beginSession({ token: 't1', playerId: 'p1', remember: false });
  useAuthStore.setState({ isAuthenticated: true, playerId: 'p1' });
});

afterEach(() => vi.useRealTimers());

async function show(path = '/', screen: ReactNode = 'Screen') {
  const { host, redraw } = render(
    <MemoryRouter initialEntries={[path]}>
      <AppShell>{screen}</AppShell>
    </MemoryRouter>,
  );
  // Advancing by 0 ms runs the timers that are due and lets promises settle, so the first answers
  // are in before a test looks at the page.
  await act(async () => vi.advanceTimersByTimeAsync(0));
  return { host, redraw };
}

const PLAYER = { 'GET /api/players/p1': { id: 'p1', displayName: 'Ada' } };

test('only players who work for a shop see the store hub', async () => {
  fakeService({ ...PLAYER, 'GET /api/me/shops': { shops: [{ id: 's1' }] } });
  const { host } = await show();
  const storeHub = () => host.querySelector('[href="/store"]');
  expect(storeHub()).not.toBeNull();

  // The service now has no shops to report. The new profile ID changes the key that useHasShops
  // passes on, so the answer for p1 must not be kept for p2.
  fakeService({});
  const { profile } = useProfileStore.getState();
  await act(async () => useProfileStore.setState({ profile: profile && { ...profile, id: 'p2' } }));
  expect(storeHub()).toBeNull();
});

test('the frame polls and listens while it is mounted, and stops afterwards', async () => {
  const requests = fakeService(PLAYER);
  const loads = () => requests.filter(({ call }) => call === 'GET /api/conversations').length;
  const { redraw } = await show();
  // The first load comes with the mount and doesn't wait for the first interval of 60 s.
  expect(loads()).toBe(1);
  await act(async () => vi.advanceTimersByTimeAsync(60_000));
  expect(loads()).toBe(2);

  act(() => fakeConnection.setConnected(true));
  expect(fakeConnection.sent).toEqual([['lfg:subscribe', { playerId: 'p1' }]]);
  // Drawing null unmounts the frame. Two more intervals then pass without a load, which shows that
  // polling has stopped.
  redraw(null);
  await vi.advanceTimersByTimeAsync(120_000);
  expect(loads()).toBe(2);
  expect(fakeConnection.sent.at(-1)).toEqual(['lfg:unsubscribe']);
});

test('a missing profile is loaded when the connection is back or the player clicks on "Sign In"', async () => {
  const back = { 'GET /api/auth/me': { id: 'p1', displayName: 'Ada' } };
  fakeService({});
  const { host } = await show();
  const chip = () => host.querySelector<HTMLElement>('.qlmr-account__chip');
  // Each round first makes the profile go missing and then tries one of the two ways back: the
  // socket connects, or the player clicks on the chip.
  for (const comeBack of [() => fakeConnection.setConnected(true), () => chip()?.click()]) {
    // Without a prepared answer the load fails, and the chip offers "Sign In" even though the
    // first round had already loaded a profile.
    fakeService({});
    await act(useProfileStore.getState().loadProfile);
    expect(chip()?.textContent).toContain('Sign In');
    fakeService(back);
    await act(async () => comeBack());
    expect(chip()?.textContent).toContain('Ada');
  }
});

test('a player whose session was ended elsewhere can sign in again', async () => {
  // The service refuses with 401, as for a session that no longer exists, and by the end of the
  // test the client may not hold a token.
  fakeService({ 'GET /api/auth/me': refusal(401) });
  const { host } = await show();
  await act(async () => host.querySelector<HTMLElement>('.qlmr-account__chip')?.click());
  expect(sessionToken()).toBeNull();
});

test('a shortcut focuses the search box, except behind a dialog, and the account menu works by keyboard', async () => {
  fakeService(PLAYER);
  const { host } = await show();
  // Tried with Meta and a capital K here and with Ctrl and a small k below, so that both modifiers
  // and both cases are covered.
  expect(pressKey('K', { metaKey: true })).toBe(false);
  expect(document.activeElement?.getAttribute('aria-label')).toBe('Search');

  const chip = host.querySelector<HTMLElement>('.qlmr-account__chip');
  expect(chip?.textContent).toContain('Ada');
  act(() => chip?.click());
  expect(document.activeElement?.textContent).toBe('Profile');
  pressKey('ArrowUp');
  expect(document.activeElement?.textContent).toBe('Sign out');
  // Moving the focus out of the menu has to close it.
  act(() => host.querySelector<HTMLElement>('[aria-label="Search"]')?.focus());
  expect(document.querySelector('[role="menu"]')).toBeNull();

  // The dialog is rendered apart from the frame, and the shortcut must still leave the focus where
  // it was.
  const { redraw } = render(<ModalOverlay ariaLabel="A form">Half a thought</ModalOverlay>);
  const focused = document.activeElement;
  await pressKey('k', { ctrlKey: true });
  expect(document.activeElement).toBe(focused);
  redraw(null);
});

/**
 * Navigates from inside the screen: one step back in the history, or to a new entry with the same
 * path and another query.
 */
function Ways() {
  const navigate = useNavigate();
  return (
    <>
      <button type="button" onClick={() => void navigate(-1)}>
        Back
      </button>
      <button type="button" onClick={() => void navigate('?id=new')}>
        Create
      </button>
    </>
  );
}

test('a new screen starts at the top, and going back restores the scroll position', async () => {
  fakeService(PLAYER);
  const { host } = await show('/', <Ways />);
  const follow = (path: string) =>
    act(async () => host.querySelector<HTMLElement>(`[href="${path}"]`)?.click());
  const screen = host.querySelector('main');
  if (!screen) throw new Error('The page has no <main>');
  await follow('/encyclopedia');
  screen.scrollTop = 300;
  // Sent by hand, so that listeners learn of the new position.
  screen.dispatchEvent(new Event('scroll'));
  await follow('/rules');
  expect(screen.scrollTop).toBe(0);

  await press('Back');
  // The screen stands at 100, as if its content were still too short for 300. Once more content
  // has been added, the saved position has to be restored.
  screen.scrollTop = 100;
  screen.append('What was still loading');
  await act(async () => vi.advanceTimersByTimeAsync(0));
  expect(screen.scrollTop).toBe(300);

  // A change of the query alone counts as a new screen too, so the position of 300 is not carried
  // over.
  await press('Create');
  expect(screen.scrollTop).toBe(0);
});

test('in a narrow window the sidebar collapses while the rules are open, and still shows the connection', async () => {
  fakeService(PLAYER);
  const { host } = await show();
  const rail = () => host.querySelector('[aria-label="Sidebar"]');
  const { open, close } = useRulesPanelStore.getState();
  // Open rules collapse the rail only below 1440 px, so the test needs a window that matchMedia
  // reports as narrow.
  await act(async () => open());
  expect(rail()?.getAttribute('data-collapsed')).toBe('true');
  expect(rail()?.querySelector('[aria-label^="Connection: "]')).not.toBeNull();
  // The first button in the rail is its toggle. Pressing it while the rail is crowded closes the
  // rules, which is why the panel is gone afterwards.
  await act(async () => rail()?.querySelector('button')?.click());
  expect(rail()?.getAttribute('data-collapsed')).toBe('false');
  expect(host.querySelector('.qlmr-rules')).toBeNull();
  await act(async () => close());
});

// Null stands for a page without the rail. The second path also contains "organizer" but is no
// hub, so a hub can't be recognized by that word alone.
test.each([
  ['/organizer', null],
  ['/tournament/organizers', 'Hide sidebar'],
])("on %s the right rail's button is: %s", async (path, toggle) => {
  fakeService(PLAYER);
  const { host } = await show(path);
  expect(host.querySelector('aside > button')?.getAttribute('aria-label') ?? null).toBe(toggle);
});
