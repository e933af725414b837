/*
 * Tests the settings page as a whole, with the service, the socket and the browser's observer
 * replaced by fakes, and two of its text functions directly. `openSettings` renders the page at an
 * address and returns small readers that query the document anew on each call, so they can be used
 * again after every step. Tests that need the desktop application stub a bridge before opening the
 * page, since the sections ask for it when they mount.
 */
import { act } from 'react';
import { MemoryRouter } from 'react-router';
import { beforeEach, expect, test, vi } from 'vitest';
import type { UpdaterStatus } from '#shared/bridge/protocol';
import { press } from '../../core/testing/controls';
import { fakeService } from '../../core/testing/fake-service';
import { render } from '../../core/testing/render';
import { captureStatsText } from './privacy-settings';
import { SettingsPage } from './settings-page';
import { updateStatusText } from './update-settings';

// Vitest moves this call above the imports, so the factory loads the fake itself instead of using
// an imported name.
vi.mock(
  '../../core/realtime/socket',
  async () => (await import('../../core/testing/fake-connection')).fakeSocketModule,
);

/** The page's observer. Call it to simulate which sections are visible. */
let watcher: IntersectionObserverCallback;
/**
 * The ids of the elements scrolled to, in order. Shared by the tests and therefore emptied before
 * each one.
 */
const scrolledTo: string[] = [];

beforeEach(() => {
  scrolledTo.length = 0;
  fakeService({ 'GET /api/support/tickets': { tickets: [] } });
  // Keeps the callback and observes nothing. A section counts as visible only when a test says so
  // through `watcher`.
  vi.stubGlobal(
    'IntersectionObserver',
    class {
      constructor(callback: IntersectionObserverCallback) {
        watcher = callback;
      }
      observe() {}
      disconnect() {}
    },
  );
  // Records the call instead of scrolling. It is a `function` because it needs the element as
  // `this`, which an arrow function would not receive.
  HTMLElement.prototype.scrollIntoView = function scroll(this: HTMLElement) {
    scrolledTo.push(this.id);
  };
});

async function openSettings(address = '/settings') {
  // The asynchronous `act` lets effects and answers that are already due finish before a test
  // looks at the page.
  const { host } = await act(async () =>
    render(
      <MemoryRouter initialEntries={[address]}>
        <SettingsPage />
      </MemoryRouter>,
    ),
  );
  // Undefined when no entry of the navigation is marked as current.
  const active = () => host.querySelector('nav [aria-current] strong')?.textContent;
  const control = (label: string) => host.querySelector(`[aria-label="${label}"]`);
  return { host, active, control };
}

test('a link selects and scrolls to its section, and scrolling by hand selects the visible one', async () => {
  const { host, active } = await openSettings('/settings#privacy');
  expect([active(), scrolledTo]).toEqual(['Privacy', ['set-privacy']]);
  // Reports a single section per call, as the observer does when only that one has changed.
  const see = (id: string, isIntersecting: boolean) => {
    const entry = { isIntersecting, target: host.querySelector(`#set-${id}`) };
    act(() => watcher([entry as IntersectionObserverEntry], {} as IntersectionObserver));
  };
  see('streaming', true);
  see('privacy', true);
  expect(active()).toBe('Privacy');
  // Up to here the choice made by the link holds, even though another section was reported
  // visible. The wheel event stands for the player scrolling by hand.
  window.dispatchEvent(new Event('wheel'));
  // Three sections are now visible, and the one reported last is not the one selected. Streaming
  // comes first, and once it is hidden Privacy follows.
  see('game-packs', true);
  expect(active()).toBe('Streaming (OBS)');
  see('streaming', false);
  expect(active()).toBe('Privacy');
});

test('an unknown hash selects no section', async () => {
  const { active } = await openSettings('/settings#nothing');
  expect([active(), scrolledTo]).toEqual([undefined, []]);
});

test('a preset selects its elements of the overlay, and changing them deselects the preset', async () => {
  const { host } = await openSettings();
  // Reads the labels around the ticked boxes, so the expected values are the names the player
  // sees.
  const ticked = () =>
    [...host.querySelectorAll<HTMLInputElement>('.qlmr-overlay-elements input:checked')].map(
      ({ parentElement }) => parentElement?.textContent,
    );
  const isChosen = () => host.querySelector('.qlmr-choice-chips [aria-pressed="true"]')?.textContent;
  await press('Clean');
  expect([isChosen(), ticked()]).toEqual(['Clean', ['Turn Phase', 'Timer', 'Nameplates']]);
  const scoreboard = [...host.querySelectorAll('label')].find(
    ({ textContent }) => textContent === 'Scoreboard',
  );
  // Scoreboard is not among the three elements of the preset, so ticking it makes a selection that
  // no longer equals "Clean".
  await act(async () => scoreboard?.querySelector('input')?.click());
  expect(isChosen()).toBeUndefined();
});

test('the settings work in a desktop version without broadcasts and captures', async () => {
  // `broadcast` and `capture` are absent from this bridge, which the page has to accept without an
  // exception.
  vi.stubGlobal('desktopBridge', {
    getAppVersion: async () => '1.0.5',
    getPlatform: async () => 'linux',
    window: { isFullscreen: async () => true, onFullscreenChange: () => () => {} },
    updater: { status: async () => null, onStatus: () => () => {} },
  });
  const { host } = await openSettings();
  // Label and description are neighbouring elements, so their texts join without a space.
  expect(host.textContent).toContain('Stored on this deviceUnavailable');
});

test('after a failed check for updates the player can try again', async () => {
  // Does nothing until the page subscribes; `onStatus` then puts the page's listener in its place.
  let push = (_status: UpdaterStatus) => {};
  vi.stubGlobal('desktopBridge', {
    getAppVersion: async () => '1.0.5',
    getPlatform: async () => 'linux',
    window: { isFullscreen: async () => true, onFullscreenChange: () => () => {} },
    broadcast: { isOpen: async () => false, onClosed: () => () => {} },
    capture: { stats: async () => ({ games: 1, bytes: 1_572_864 }) },
    updater: {
      status: async () => null,
      // Fails on every call, so the later "ready" status can only come from `push`.
      check: async () => {
        throw new Error('No connection');
      },
      onStatus: (listener: typeof push) => {
        push = listener;
        return () => {};
      },
    },
  });
  const { host, control } = await openSettings();
  expect(control('Fullscreen')?.getAttribute('aria-checked')).toBe('true');
  // 1,572,864 bytes are 1.5 times 1024 × 1024, and a single capture takes the singular.
  expect(host.textContent).toContain('1 match, 1.5 MB');
  await press('Check for updates');
  expect(host.textContent).toContain('Update check failed');
  // This press works only if the failure has left the button usable.
  await press('Check for updates');
  // The status arrives from outside React, so `act` is needed to have it rendered before the next
  // line.
  act(() => push({ state: 'ready', version: '1.2.0' }));
  expect(host.textContent).toContain('Version 1.2.0 ready — restart to apply');
  expect(host.textContent).toContain('Restart now');
});

test.each([
  [null, 'Check on demand — the app also checks on launch.'],
  [{ state: 'downloading', percent: 42 }, 'Downloading… 42%'],
  [{ state: 'error', message: '' }, 'Update check failed'],
] as const)('for the update status %j the text is %j', (status, text) =>
  expect(updateStatusText(status)).toBe(text),
);

// Zero captures are a valid result with a plural and one decimal; only null counts as unavailable.
test.each([
  [null, 'Unavailable'],
  [{ games: 0, bytes: 0 }, '0 matches, 0.0 MB'],
])('for the captures %j the text is %j', (stats, text) => expect(captureStatsText(stats)).toBe(text));
