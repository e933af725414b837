import { normalizeTheme } from '#shared/account/look';
import { isOneOf } from '#shared/lib/records';
import type { BridgeTable, OwnWindowTable } from './bridge';
import { THEME_BACKGROUNDS } from './main-window';
import type { SingleWindow } from './single-window';
import { saveThemeState, saveWindowState } from './state-files';

interface WindowHandlerOptions {
  mainWindow: SingleWindow;
  version: string;
  dataDir: string;
  openOutside(url: unknown): void;
}

/** What pages ask of the application itself and of the main window, whichever window they are in. */
export function windowHandlers({ mainWindow, version, dataDir, openOutside }: WindowHandlerOptions) {
  return {
    'get-app-version': () => version,
    'get-platform': () => process.platform,
    // The browser puts the system's question itself, when the page opens the device.
    'media:request-access': (kind) => isOneOf(['camera', 'microphone'], kind),
    'window:set-fullscreen': (flag) => {
      const window = mainWindow.current;
      if (window === null || typeof flag !== 'boolean') return window?.fullscreen ?? false;
      window.setFullscreen(flag);
      saveWindowState(dataDir, { fullscreen: flag });
      return flag;
    },
    'window:is-fullscreen': () => mainWindow.current?.fullscreen ?? false,
    'theme:set': (value) => {
      const theme = normalizeTheme(value);
      if (theme === null) return false;
      saveThemeState(dataDir, theme);
      mainWindow.current?.setBackgroundColor(THEME_BACKGROUNDS[theme]);
      return true;
    },
    'shell:open-external': openOutside,
    'storage:clear': () => mainWindow.current?.clearStorage(),
  } satisfies BridgeTable;
}

/** What pages ask of their own window: closing one that was opened beside a match must not end the match. */
export function ownWindowHandlers({ mainWindow, quit }: { mainWindow: SingleWindow; quit(): Promise<void> }) {
  return {
    'window:minimize': (window) => window.minimize(),
    'window:maximize': (window) => window.toggleMaximized(),
    'window:close': (window) =>
      process.platform === 'darwin' && window === mainWindow.current ? quit() : window.close(),
  } satisfies OwnWindowTable;
}
