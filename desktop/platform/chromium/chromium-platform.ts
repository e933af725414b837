/*
 * Runs the browser process behind the application's windows. The first `openWindow` starts it,
 * later calls add windows to it, and once the last has closed the next call starts a new process.
 * Windows, process exit and browser log all report into one shared emitter, which the `on…`
 * methods and `registerShortcut` subscribe to.
 */
import { Emitter } from '../emitter';
import type {
  HiddenError,
  LostProcess,
  Platform,
  PlatformOptions,
  StartPlatform,
  WindowOptions,
} from '../platform';
import { type BrowserProcess, startBrowser } from './browser-process';
import { type BrowserNews, BrowserWindows } from './browser-windows';
import { openExternal } from './external-browser';
import { findBrowser } from './find-browser.mjs';
import { launchFlags } from './launch-flags';
import { watchChildren } from './lost-children';

/** Starts the browser with the first window, and ends it with the last one. */
class ChromiumPlatform implements Platform {
  readonly #executable: string;
  readonly #options: PlatformOptions;
  readonly #news = new Emitter<BrowserNews & { 'all-closed': [] }>();
  #windows: BrowserWindows | null = null;
  #isQuitting = false;
  browserVersion = '';
  readonly openExternal = openExternal;

  constructor(executable: string, options: PlatformOptions) {
    this.#executable = executable;
    this.#options = options;
    // `all-closed` waits until the browser has ended. The flag is read after that wait, so a
    // `quit` called meanwhile still suppresses the event.
    this.#news.on('last-closed', async () => {
      await this.#windows?.end();
      if (!this.#isQuitting) this.#news.emit('all-closed');
    });
  }

  async openWindow(options: WindowOptions) {
    if (this.#windows && !this.#windows.isEmpty) return this.#windows.openNext(options);
    // An emptied browser must end first, because the next one uses the same profile directory.
    await this.#windows?.end();
    const flags = launchFlags(this.#options, options);
    const started = await startBrowser(this.#executable, flags, this.#options.profileDir);
    this.#watch(started);
    this.#windows = new BrowserWindows(started, this.#options, this.#news);
    return this.#windows.openFirst(options);
  }

  #watch({ connection, exited, log }: BrowserProcess) {
    watchChildren(log, (lost) => this.#news.emit('lost', lost));
    void exited.then((exit) => {
      if (exit.exitCode !== 0) this.#news.emit('lost', { kind: 'child', type: 'browser', ...exit });
    });
    // Not awaited, so `browserVersion` stays empty until the browser answers.
    connection.browser.send('Browser.getVersion').then(
      ({ product }) => {
        this.browserVersion = product;
      },
      () => {
        // The browser has already exited, which `exited` reports.
      },
    );
  }

  registerShortcut(key: string, action: () => void) {
    return this.#news.on('pressed', (pressed) => {
      // Each listener receives all pressed keys, so it has to pick out its own.
      if (pressed === key) action();
    });
  }

  onProcessLost(listener: (process: LostProcess) => void) {
    return this.#news.on('lost', listener);
  }

  onHiddenError(listener: (error: HiddenError) => void) {
    return this.#news.on('hidden-error', listener);
  }

  onAllWindowsClosed(listener: () => void) {
    return this.#news.on('all-closed', listener);
  }

  async quit() {
    // Set before ending, so that a `last-closed` caused by it doesn't emit `all-closed`.
    this.#isQuitting = true;
    await this.#windows?.end();
  }
}

export const startChromiumPlatform: StartPlatform = async (options) => {
  // A browser given in the options is taken as it is, without a search.
  const executable = options.browser ?? findBrowser();
  if (!executable) throw new Error('Quillmoor needs Chromium, Chrome or Edge, and none was found.');
  return new ChromiumPlatform(executable, options);
};
