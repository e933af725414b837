import { join } from 'node:path';
import type { BridgeChannel, BridgeHandlers, ChannelsOf } from '#shared/bridge/protocol';
import { captureHandlers } from '../captures/capture-handlers';
import { EVIDENCE_KEYS, evidenceKeysOf } from '../captures/evidence-keys';
import { crashHandlers } from '../crashes/crash-handlers';
import { startCrashReporting } from '../crashes/crash-reporting';
import { reportExceptions, reportHiddenErrors, reportLostProcesses } from '../crashes/crash-sources';
import { unzip } from '../files/unzip';
import { packAssetHandler } from '../packs/pack-assets';
import { packHandlers } from '../packs/pack-handlers';
import type { DesktopWindow, StartPlatform } from '../platform/platform';
import type { InstalledVersions } from '../platform/updates/installed-versions';
import { createUpdateService } from '../platform/updates/update-service';
import type { Settings } from '../settings';
import { createAutoUpdater } from '../updater/auto-updater';
import { pageAddresses } from './addresses';
import { Bridge } from './bridge';
import { broadcastHandlers } from './broadcast-window';
import { openMainWindow } from './main-window';
import { outsideAddresses } from './outside-addresses';
import { pagePolicy } from './page-policy';
import { SingleWindow } from './single-window';
import { startCaptures } from './start-captures';
import { profileDirIn, removeLegacyScreenshots } from './user-data';
import { windowHandlers } from './window-handlers';

export interface ApplicationOptions {
  settings: Settings;
  startPlatform: StartPlatform;
  /** Folder of the running version, with the client page in `page/`. */
  buildDir: string;
  versions: InstalledVersions;
  /** Called after all windows and the browser have been closed. */
  exit(): void;
  startAgain(): void;
}

/**
 * Opens the main window and registers all handlers. Returns the function to call when the user starts the application
 * again.
 */
export async function startApplication(options: ApplicationOptions): Promise<() => Promise<void>> {
  const { settings, buildDir, versions } = options;
  const { dataDir, version, isDevelopment } = settings;
  const mainWindow = new SingleWindow();
  const broadcastWindow = new SingleWindow();
  const evidenceKeys = settings.evidenceKey ? await evidenceKeysOf(settings.evidenceKey) : EVIDENCE_KEYS;

  const addresses = pageAddresses({ ...settings, pageFile: join(buildDir, 'page/index.html') });
  const bridge = new Bridge({ isAppUrl: addresses.isAppUrl, mainWindow: () => mainWindow.current });
  const openOutside = outsideAddresses((url) => platform.openExternal(url));
  const platform = await options.startPlatform({
    ...settings.browser,
    profileDir: profileDirIn(dataDir),
    pageDir: join(buildDir, 'page'),
    messages: bridge,
    policy: pagePolicy(addresses, openOutside),
    schemes: { 'pack-asset': packAssetHandler({ ...settings, fetch }) },
  });

  const browserVersion = () => platform.browserVersion;
  const crashes = startCrashReporting({ ...settings, browserVersion, fetch });
  reportExceptions(crashes.reporter);
  reportLostProcesses(crashes.reporter, platform);
  reportHiddenErrors(crashes.reporter, platform);

  let isEnding = false;
  async function end(next: () => void): Promise<void> {
    if (isEnding) return;
    isEnding = true;
    mainWindow.current?.send('app:before-quit');
    await platform.quit().finally(next);
  }
  const quit = () => end(options.exit);
  // Otherwise a signal would end only the main process, and the browser would go on writing to the data directory.
  for (const signal of ['SIGINT', 'SIGTERM'] as const) process.on(signal, quit);
  let isWindowless = false;
  platform.onAllWindowsClosed(() => {
    isWindowless = true;
    if (process.platform !== 'darwin') void quit();
  });

  const setupAutoUpdater = createAutoUpdater({
    isDevelopment,
    createService: (listener) =>
      createUpdateService({ source: settings.updates, running: version, versions, unpack: unzip }, listener),
    handle: (handlers) => bridge.handle(handlers),
    restart: () => end(options.startAgain),
  });

  async function createWindow(): Promise<DesktopWindow> {
    isWindowless = false;
    const window = await openMainWindow(platform, { url: addresses.mainWindow, dataDir });
    window.on('ready', () => setupAutoUpdater(window));
    if (isDevelopment) window.toggleDevTools();
    return window;
  }
  async function startAnew(): Promise<void> {
    // Never resolve while quitting: when this process has exited, the second one opens the window itself.
    if (isEnding) await new Promise(() => {});
    // On macOS the application keeps running without a window, and starting it again opens a new one.
    await mainWindow.show(isWindowless ? createWindow : null);
  }

  // Open the window first, because starting the browser takes longest.
  const shown = mainWindow.show(createWindow);
  void removeLegacyScreenshots(dataDir);
  bridge.handle({
    ...windowHandlers({ mainWindow, version, dataDir, openOutside, quit }),
    ...broadcastHandlers({ platform, mainWindow, broadcastWindow, url: addresses.broadcastWindow }),
    ...packHandlers({ dataDir }),
    ...captureHandlers(startCaptures({ dataDir, evidenceKeys, mainWindow })),
    ...crashHandlers(crashes),
  } satisfies BridgeHandlers<Exclude<BridgeChannel, ChannelsOf<'updater'>>>);
  if (isDevelopment) platform.registerShortcut('F12', () => mainWindow.current?.toggleDevTools());
  await shown;
  return startAnew;
}
