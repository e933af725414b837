import { storedValue } from '#modules/kit/device/stored-value';
import { type Look, normalizeLook, normalizeTheme } from '#shared/account/look';
import { desktopBridge } from '../device/desktop-bridge';
import { createDeviceStore } from '../device/device-store';
import { useToastStore } from '../toasts/toast-store';

const storedTheme = storedValue<Look>('device', 'qlmr.theme', {
  parse: normalizeLook,
  format: (theme) => theme,
});

/** Saves the theme to the account. Returns whether that succeeded. */
type ThemeSaver = (theme: Look) => Promise<boolean>;

let saveToAccount: ThemeSaver | null = null;

export function setThemeSaver(saver: ThemeSaver): void {
  saveToAccount = saver;
}

interface ThemeStore {
  theme: Look;
  /** The theme of the page now. It can differ from `theme`, because some screens are always dark. */
  worn: Look;
  /** The number of times the player has chosen a theme. An answer from before the last choice is outdated. */
  choices: number;
  /** Applies the player's choice and saves it to the account. */
  set(theme: unknown): Promise<void>;
  /** Applies the account's theme without saving it. */
  fromAccount(theme: unknown): void;
}

export const useThemeStore = createDeviceStore<ThemeStore>()((set, get) => ({
  theme: storedTheme.read(),
  worn: storedTheme.read(),
  choices: 0,
  async set(value) {
    const theme = normalizeTheme(value);
    if (!theme) return;
    set(({ choices }) => ({ choices: choices + 1 }));
    get().fromAccount(theme);
    if (!saveToAccount) return;
    const saved = await saveToAccount(theme).catch(() => false);
    if (saved || get().theme !== theme) return;
    useToastStore.getState().push({
      title: 'Theme not saved to your account',
      body: 'It is applied on this device. Try again when you are back online.',
      tone: 'error',
    });
  },
  fromAccount(value) {
    const theme = normalizeTheme(value);
    if (!theme) return;
    storedTheme.write(theme);
    dress(theme);
    set({ theme });
  },
}));

export function applyAccountTheme(theme: unknown): void {
  useThemeStore.getState().fromAccount(theme);
}

/** The number of open screens that are always dark, so that their pictures stand out. */
let darkScreens = 0;

function wear(theme: Look): void {
  const worn = darkScreens > 0 ? 'dark' : theme;
  document.documentElement.dataset.theme = worn;
  useThemeStore.setState({ worn });
}

/** Keeps the page dark until the returned function is called. */
export function stayDark(): () => void {
  darkScreens += 1;
  wear('dark');
  return () => {
    darkScreens -= 1;
    wear(useThemeStore.getState().theme);
  };
}

function dress(theme: Look): void {
  wear(theme);
  // An error is harmless: the window's background is only visible before the page is loaded.
  desktopBridge()
    ?.theme.set(theme)
    .catch(() => {});
}

// Done here and not in a component, so that the first paint already has the right colours.
dress(useThemeStore.getState().theme);
