/*
 * Checks how the theme store, the page's `data-theme`, the device's storage and the account saver
 * stay in step. `start` loads fresh copies of the stores, so calling it again within a test
 * imitates a restart with the same storage.
 */
import { beforeEach, expect, test, vi } from 'vitest';

const NOT_SAVED = 'Theme not saved to your account';

/** Starts the client with the values stored on the device. */
async function start() {
  // The store reads the stored theme and dresses the page while its module loads, so a cached
  // module would skip both.
  vi.resetModules();
  const { setThemeSaver, stayDark, useThemeStore } = await import('./theme-store');
  const { useToastStore } = await import('../toasts/toast-store');
  return {
    setThemeSaver,
    stayDark,
    themes: useThemeStore.getState,
    toasts: () => useToastStore.getState().toasts.map(({ title }) => title),
  };
}

beforeEach(() => localStorage.clear());

test('the page has the stored theme from the start, and a new choice is stored', async () => {
  const setWindowTheme = vi.fn(() => Promise.reject(new Error('No window')));
  vi.stubGlobal('desktopBridge', { theme: { set: setWindowTheme } });
  const { themes } = await start();
  expect(document.documentElement.dataset.theme).toBe('light');
  themes().fromAccount('dark');
  await start();
  expect(document.documentElement.dataset.theme).toBe('dark');
  // The first start sends 'light', `fromAccount` sends 'dark', and the second start sends the
  // stored 'dark'.
  expect(setWindowTheme.mock.calls).toEqual([['light'], ['dark'], ['dark']]);
  vi.unstubAllGlobals();
});

test("a theme that can't be saved to the account is kept on this device, and a toast says so", async () => {
  const { setThemeSaver, themes, toasts } = await start();
  const save = vi.fn(() => Promise.reject(new Error('offline')));
  setThemeSaver(save);
  await themes().set('purple');
  expect(save).not.toHaveBeenCalled();

  // Both saves fail, but by then 'light' has replaced 'dark', so only the failure of 'light'
  // raises a toast.
  await Promise.all([themes().set('dark'), themes().set('light')]);
  expect(themes().theme).toBe('light');
  expect(toasts()).toEqual([NOT_SAVED]);
});

test('a screen that is always dark stays dark when the theme changes, and the page has the new theme afterwards', async () => {
  const { stayDark, themes } = await start();
  const look = () => document.documentElement.dataset.theme;
  const leave = stayDark();
  themes().fromAccount('light');
  expect(look()).toBe('dark');
  leave();
  expect(look()).toBe('light');
});
