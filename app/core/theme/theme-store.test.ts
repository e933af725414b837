import { beforeEach, expect, test, vi } from 'vitest';

const NOT_SAVED = 'Theme not saved to your account';

/** The client as it starts with what the device remembers. */
async function start() {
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

test('the page wears its look from the start and remembers the choice', async () => {
  const setWindowTheme = vi.fn(() => Promise.reject(new Error('No window')));
  vi.stubGlobal('desktopBridge', { theme: { set: setWindowTheme } });
  const { themes } = await start();
  expect(document.documentElement.dataset.theme).toBe('light');
  themes().fromAccount('dark');
  await start();
  expect(document.documentElement.dataset.theme).toBe('dark');
  expect(setWindowTheme.mock.calls).toEqual([['light'], ['dark'], ['dark']]);
  vi.unstubAllGlobals();
});

test('a choice that the account didn’t take stays on this device and says so', async () => {
  const { setThemeSaver, themes, toasts } = await start();
  const save = vi.fn(() => Promise.reject(new Error('offline')));
  setThemeSaver(save);
  await themes().set('purple');
  expect(save).not.toHaveBeenCalled();

  await Promise.all([themes().set('dark'), themes().set('light')]);
  expect(themes().theme).toBe('light');
  expect(toasts()).toEqual([NOT_SAVED]);
});

test('a screen that is always dark keeps so when the look changes, and gives way to it', async () => {
  const { stayDark, themes } = await start();
  const look = () => document.documentElement.dataset.theme;
  const leave = stayDark();
  themes().fromAccount('light');
  expect(look()).toBe('dark');
  leave();
  expect(look()).toBe('light');
});
