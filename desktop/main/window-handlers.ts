/*
 * Answers page requests about the application and acts on whichever main window is open at the
 * time of the call. Without one, window actions do nothing and queries answer false. Fullscreen
 * and theme changes are also written to the state files, from which `openMainWindow` restores
 * them.
 */
import { normalizeTheme } from '#shared/account/look';
import { isOneOf } from '#shared/lib/records';
import type { BridgeTable } from './bridge';
import { THEME_BACKGROUNDS } from './main-window';
import type { SingleWindow } from './single-window';
import { saveThemeState, saveWindowState } from './state-files';

interface WindowHandlerOptions {
  mainWindow: SingleWindow;
  version: string;
  dataDir: string;
  openOutside(url: unknown): void;
  quit(): Promise<void>;
}

/**
 * Handlers for the application and the main window. They also affect the main window when another window calls them.
 */
export function windowHandlers({ mainWindow, version, dataDir, openOutside, quit }: WindowHandlerOptions) {
  return {
    'get-app-version': () => version,
    'get-platform': () => process.platform,
    'media:request-access': (kind) => {
      // The argument comes from a page, so its type is only known after this check.
      if (!isOneOf(['camera', 'microphone'] as const, kind)) return false;
      // Only macOS asks the user for permission per application.
      return process.platform !== 'darwin' || (mainWindow.current?.requestMedia(kind) ?? false);
    },
    'window:minimize': () => mainWindow.current?.minimize(),
    'window:maximize': () => mainWindow.current?.toggleMaximized(),
    'window:close': () => (process.platform === 'darwin' ? quit() : mainWindow.current?.close()),
    'window:set-fullscreen': (flag) => {
      const window = mainWindow.current;
      // A flag that isn't a boolean changes nothing and is answered with the present state, or
      // false without a window.
      if (window === null || typeof flag !== 'boolean') return window?.fullscreen ?? false;
      window.setFullscreen(flag);
      saveWindowState(dataDir, { fullscreen: flag });
      return flag;
    },
    'window:is-fullscreen': () => mainWindow.current?.fullscreen ?? false,
    'theme:set': (value) => {
      const theme = normalizeTheme(value);
      // Returning here keeps an unknown theme out of the state file and away from the colour
      // lookup below.
      if (theme === null) return false;
      saveThemeState(dataDir, theme);
      // This recolours the open window at once, while the saved theme decides the colour of the
      // next one.
      mainWindow.current?.setBackgroundColor(THEME_BACKGROUNDS[theme]);
      return true;
    },
    'shell:open-external': openOutside,
  } satisfies BridgeTable;
}
