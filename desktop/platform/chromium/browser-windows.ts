import type { Emitter } from '../emitter';
import type { PlatformOptions, WindowOptions } from '../platform';
import type { BrowserProcess } from './browser-process';
import { ChromiumWindow, type WindowNews } from './chromium-window';
import { guardDownloads } from './downloads';
import { evaluateApart } from './page';
import { settlePermissions } from './permissions';
import type { Events } from './protocol';
import { type Opening, sizeOf, watchOpenings } from './window-openings';

type NewPage = Events['Target.attachedToTarget'];

export interface BrowserNews extends WindowNews {
  'last-closed': [];
}

/** The options of a window that is about to open. */
interface Expected {
  options: WindowOptions;
  /** Set for windows that the main process opens: resolves `openNext`. */
  opened?(window: ChromiumWindow): void;
}

/** Manages all windows of a running browser, opened by the main process or by pages. */
export class BrowserWindows {
  readonly #process: BrowserProcess;
  readonly #options: PlatformOptions;
  readonly #news: Emitter<BrowserNews>;
  readonly #windows = new Map<string, ChromiumWindow>();
  /** URL → window requested by `openNext`, until a page starts to open it. */
  readonly #wanted = new Map<string, Expected>();
  /** Id of the opening page → window whose page is about to appear. */
  readonly #expected = new Map<string, Expected>();

  constructor(process: BrowserProcess, options: PlatformOptions, news: Emitter<BrowserNews>) {
    this.#process = process;
    this.#options = options;
    this.#news = news;
    const { browser } = process.connection;
    browser.on('Target.attachedToTarget', (page) => this.#take(page));
    browser.post('Target.setDiscoverTargets', { discover: true, filter: [{ type: 'page' }] });
    guardDownloads(browser, () => [...this.#windows.values()].map(({ page }) => page));
  }

  get isEmpty(): boolean {
    return this.#windows.size === 0;
  }

  /** Sets up the window with which the browser has started. */
  async openFirst(options: WindowOptions): Promise<ChromiumWindow> {
    const window = this.#add(this.#process.firstPage, options);
    const { browser } = this.#process.connection;
    try {
      await Promise.all([window.prepare(), settlePermissions(browser, this.#options.policy, options.url)]);
    } catch (error) {
      // Ignore errors if the user has already closed the window.
      if (!window.destroyed) throw error;
    }
    window.listen();
    return window;
  }

  /**
   * Calls `window.open` in an open page, because a window opened by the browser itself would have tabs and an address
   * bar.
   */
  async openNext(options: WindowOptions): Promise<ChromiumWindow> {
    const [opener] = this.#windows.values();
    if (!opener) throw new Error('No page is open from which a window could be opened');
    const url = new URL(options.url).href;
    const window = new Promise<ChromiumWindow>((opened) => this.#wanted.set(url, { options, opened }));
    const open = `void open(${JSON.stringify(url)}, '_blank', 'popup,noopener')`;
    await evaluateApart(opener.page, open, { userGesture: true });
    return window;
  }

  async end(): Promise<void> {
    this.#process.connection.browser.post('Browser.close');
    await this.#process.exited;
  }

  #add({ sessionId, targetInfo }: NewPage, options: WindowOptions): ChromiumWindow {
    const { connection } = this.#process;
    const id = targetInfo.targetId;
    const page = { id, session: connection.session(sessionId), browser: connection.browser };
    const window = new ChromiumWindow(page, options, this.#options, this.#news);
    this.#windows.set(id, window);
    window.on('closed', () => {
      this.#windows.delete(id);
      if (this.isEmpty) this.#news.emit('last-closed');
    });
    watchOpenings(connection, page.session, (opening) => this.#expect(window, opening)).catch(() => {});
    return window;
  }

  #expect({ page, options }: ChromiumWindow, opening: Opening): void {
    const { policy } = this.#options;
    const { url } = opening;
    const wanted = this.#wanted.get(url);
    this.#wanted.delete(url);
    if (wanted) this.#expected.set(page.id, wanted);
    else if (policy.mayNavigate(url)) {
      const { backgroundColor } = options;
      this.#expected.set(page.id, { options: { url, contentSize: sizeOf(opening), backgroundColor } });
    } else {
      // An earlier window of this page may have been blocked by the browser. The new page must not be taken for it.
      this.#expected.delete(page.id);
      // Only after a click, like in a browser: frames must not open addresses in the user's browser by themselves.
      if (opening.userGesture) policy.leave(url);
    }
  }

  /** Sets up the page of a new window and lets it run, or closes it if it isn't expected. */
  #take(page: NewPage): void {
    const { connection } = this.#process;
    const { targetId, openerId = '' } = page.targetInfo;
    const expected = this.#expected.get(openerId);
    this.#expected.delete(openerId);
    if (!expected) {
      connection.browser.post('Target.closeTarget', { targetId });
      return;
    }
    const window = this.#add(page, expected.options);
    // The page handles these commands in this order, but answers only after the command to run below.
    window.prepare().then(
      () => window.listen(),
      () => {},
    );
    connection.session(page.sessionId).post('Runtime.runIfWaitingForDebugger');
    expected.opened?.(window);
  }
}
