import { storedValue } from '#modules/kit/device/stored-value';
import { type Look, normalizeLook, normalizeTheme } from '#shared/account/look';
import { desktopBridge } from '../device/desktop-bridge';
import { createDeviceStore } from '../device/device-store';
import { useToastStore } from '../toasts/toast-store';

const storedTheme = storedValue<Look>('device', 'qlmr.theme', {
  parse: normalizeLook,
  format: (theme) => theme,
});

/** Answers whether the account holds the theme now. */
type ThemeSaver = (theme: Look) => Promise<boolean>;

let saveToAccount: ThemeSaver | null = null;

export function setThemeSaver(saver: ThemeSaver): void {
  saveToAccount = saver;
}

interface ThemeStore {
  theme: Look;
  /** What the page wears now: some screens are dark in either look. */
  worn: Look;
  /** How often the player has chosen. What was asked of the account before the last time is outdated. */
  choices: number;
  /** The player's choice: applied at once, then saved to the account. */
  set(theme: unknown): Promise<void>;
  /** Applied on this device only. */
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

/** Open screens that are dark in either look, so that the pictures on them stand out. */
let darkScreens = 0;

function wear(theme: Look): void {
  const worn = darkScreens > 0 ? 'dark' : theme;
  document.documentElement.dataset.theme = worn;
  useThemeStore.setState({ worn });
}

/** Keeps the page dark; answers the function that lets it wear the player's choice again. */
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
  // Without an answer the window keeps its old background, which only shows before the page does.
  desktopBridge()
    ?.theme.set(theme)
    .catch(() => {});
}

// Here rather than in a component, so that the first thing drawn already has the right colours.
dress(useThemeStore.getState().theme);
