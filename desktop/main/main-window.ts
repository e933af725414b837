import type { Look } from '#shared/account/look';
import { COLOR_TOKENS } from '#shared/tokens/color-tokens';
import type { DesktopWindow, Platform } from '../platform/platform';
import { loadThemeState, loadWindowState } from './state-files';

/** The window's background until the page has painted; the same as the page's. */
const { bg } = COLOR_TOKENS;
export const THEME_BACKGROUNDS: Readonly<Record<Look, string>> = {
  light: bg.light ?? bg.value,
  dark: bg.value,
};

/** Opens the main window with its last fullscreen state and theme, and informs its page of fullscreen changes. */
export async function openMainWindow(
  platform: Platform,
  { url, dataDir }: { url: string; dataDir: string },
): Promise<DesktopWindow> {
  const window = await platform.openWindow({
    url,
    contentSize: { width: 1920, height: 1080 },
    // Below this width the page hides its side columns.
    minContentSize: { width: 1024, height: 640 },
    fitToScreen: true,
    fullscreen: loadWindowState(dataDir).fullscreen,
    backgroundColor: THEME_BACKGROUNDS[loadThemeState(dataDir)],
  });
  window.on('fullscreen-changed', (fullscreen) => window.send('window:fullscreen-changed', fullscreen));
  return window;
}
