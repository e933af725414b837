/*
 * Runs the updater against a fake platform and fake timers, with the tests playing the part of the
 * update service. `createService` passes them the updater's listener, through which they report
 * events, while `check` and `handle` are mocks. What the page would receive is read from the fake
 * window's `sent`, and what it could ask for from the handlers in the last call of `handle`. An
 * updater has to be given a window before either can be used, because it starts only then.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { FakePlatform } from '../platform/fake';
import type { UpdateListener } from '../platform/updates/update-service';
import { createAutoUpdater } from './auto-updater';

const check = vi.fn<() => Promise<void>>();
const handle = vi.fn<Parameters<typeof createAutoUpdater>[0]['handle']>();
/**
 * Assigned when an updater starts. The table below therefore holds functions that read it during
 * the test, not calls made while the table is built.
 */
let listener: UpdateListener;

function updater({ isDevelopment = false } = {}) {
  return createAutoUpdater({
    isDevelopment,
    createService: (given) => {
      listener = given;
      return { check };
    },
    handle,
    restart: async () => {},
  });
}

async function openWindow() {
  const platform = new FakePlatform();
  const desktop = await platform.start({} as Parameters<typeof platform.start>[0]);
  await desktop.openWindow({ url: '', contentSize: { width: 1, height: 1 }, backgroundColor: '' });
  const [window] = platform.windows;
  if (!window) throw new Error('No window has opened');
  return window;
}

beforeEach(() => {
  vi.useFakeTimers();
  vi.spyOn(console, 'log').mockImplementation(() => {});
  vi.spyOn(console, 'error').mockImplementation(() => {});
  // Set again before each test, because `resetAllMocks` removes it. The updater calls `.catch` on
  // the result, so it needs a promise.
  check.mockResolvedValue();
});
afterEach(() => {
  vi.useRealTimers();
  vi.resetAllMocks();
});

// 33.5 percent is rounded to 34, and an error with an empty message gets the default text. Each
// status must reach the window and also be what `updater:status` returns afterwards.
test.each([
  [() => listener.checking(), { state: 'checking' }],
  [() => listener.available('2.0.0'), { state: 'available', version: '2.0.0' }],
  [() => listener.notAvailable(), { state: 'not-available' }],
  [() => listener.progress(33.5), { state: 'downloading', percent: 34 }],
  [() => listener.downloaded('2.0.0'), { state: 'ready', version: '2.0.0' }],
  [() => listener.failed(new Error('offline')), { state: 'error', message: 'offline' }],
  [() => listener.failed(new Error()), { state: 'error', message: 'Update check failed' }],
])('%s sends the page the status %o', async (event, status) => {
  const window = await openWindow();
  updater()(window);
  event();
  expect(window.sent).toEqual([{ channel: 'updater:status', values: [status] }]);
  expect(handle.mock.lastCall?.[0]['updater:status']()).toEqual(status);
});

test('checks for updates once after the start, and sends later statuses to a new main window', async () => {
  const setup = updater();
  const [first, second] = [await openWindow(), await openWindow()];
  setup(first);
  setup(second);
  // One millisecond before the delay of 4000 ends. The further minute would reveal a check that
  // repeats.
  await vi.advanceTimersByTimeAsync(3999);
  expect(check).not.toHaveBeenCalled();
  await vi.advanceTimersByTimeAsync(60_000);
  expect(check).toHaveBeenCalledOnce();
  expect(handle).toHaveBeenCalledOnce();
  listener.notAvailable();
  expect([first.sent.length, second.sent.length]).toEqual([0, 1]);
});

test('a check that failed returns the error status', async () => {
  updater()(await openWindow());
  // The listener hears of the error before the promise rejects, so the status is already set when
  // the handler catches the rejection and answers.
  check.mockImplementation(async () => {
    listener.failed(new Error('offline'));
    throw new Error('offline');
  });
  const answer = handle.mock.lastCall?.[0]['updater:check']();
  await expect(answer).resolves.toEqual({ state: 'error', message: 'offline' });
});

test('does nothing in a development build', async () => {
  updater({ isDevelopment: true })(await openWindow());
  await vi.advanceTimersByTimeAsync(60_000);
  expect(handle).not.toHaveBeenCalled();
  expect(check).not.toHaveBeenCalled();
});
