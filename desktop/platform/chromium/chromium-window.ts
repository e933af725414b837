import { Emitter } from '../emitter';
import type {
  DesktopWindow,
  HiddenError,
  LostProcess,
  PlatformOptions,
  Size,
  WindowEvents,
  WindowOptions,
} from '../platform';
import { evaluateApart, type Page } from './page';
import { pageCapture } from './page-capture';
import { type PageCallHandlers, PageChannel } from './page-channel';
import { guardRequests, loadOwn } from './requests';
import { WindowFrame } from './window-frame';

/** Events of a window that its platform passes on. */
export interface WindowNews {
  lost: [LostProcess];
  pressed: [key: string];
  'hidden-error': [HiddenError];
}

/** Ignores errors, because these commands only fail if the window has been closed. */
function attempt(work: Promise<unknown>): void {
  work.catch(() => {});
}

/** Returns false only if access was refused, not if there is no such device. */
const OPEN_FOR_A_MOMENT = `async (devices) => {
  try {
    const stream = await navigator.mediaDevices.getUserMedia(devices);
    for (const track of stream.getTracks()) track.stop();
    return true;
  } catch ({ name }) {
    return name !== 'NotAllowedError';
  }
}`;

function rgb(color: string) {
  const [r = 0, g = 0, b = 0] = [1, 3, 5].map((start) => Number.parseInt(color.slice(start, start + 2), 16));
  return { r, g, b };
}

export class ChromiumWindow implements DesktopWindow {
  readonly page: Page;
  readonly options: WindowOptions;
  readonly #platform: PlatformOptions;
  readonly #news: Emitter<WindowNews>;
  readonly #events = new Emitter<WindowEvents>();
  readonly #frame: WindowFrame;
  readonly #channel: PageChannel;
  readonly capturePage: DesktopWindow['capturePage'];
  #devTools = '';
  #wasReady = false;
  /** Whether the page has painted since it was last loaded. */
  #hasPainted = false;
  destroyed = false;
  fullscreen: boolean;

  constructor(page: Page, options: WindowOptions, platform: PlatformOptions, news: Emitter<WindowNews>) {
    this.page = page;
    this.options = options;
    this.#platform = platform;
    this.#news = news;
    this.#frame = new WindowFrame(page, { ...options, headless: platform.headless });
    this.#channel = new PageChannel(page, this.#pageCalls());
    this.capturePage = pageCapture(page);
    this.fullscreen = options.fullscreen ?? false;

    const ignoreCrashes = page.browser.on('Target.targetCrashed', ({ targetId, status, errorCode }) => {
      if (targetId !== page.id) return;
      news.emit('lost', { kind: 'page', type: 'page', reason: status, exitCode: errorCode });
      // Don't reload a page that crashed before its first paint: it would crash again and again.
      if (this.#hasPainted) page.session.post('Page.navigate', { url: options.url });
      this.#hasPainted = false;
    });
    page.session.on('Runtime.exceptionThrown', ({ exceptionDetails }) => {
      const { exception, text, url = '', lineNumber, columnNumber } = exceptionDetails;
      const place = `${url}:${lineNumber + 1}:${columnNumber + 1}`;
      if (!exception) news.emit('hidden-error', { text, place, pageUrl: this.#channel.pageUrl });
    });
    void page.session.ended.then(() => {
      ignoreCrashes();
      this.destroyed = true;
      this.#events.emit('closed');
    });
  }

  /**
   * Must be completed before `listen`: it installs the request guard. Also sets the window's size, without waiting for
   * it.
   */
  async prepare(): Promise<void> {
    const { backgroundColor, contentSize, fullscreen } = this.options;
    this.setBackgroundColor(backgroundColor);
    attempt(this.#frame.resize(contentSize));
    if (fullscreen) attempt(this.#frame.enter('fullscreen'));
    await Promise.all([this.page.session.send('Page.enable'), guardRequests(this.page, this.#platform)]);
  }

  /** Starts to receive calls of the page, including those that it has already made. */
  listen() {
    attempt(this.#channel.open());
  }

  on<Event extends keyof WindowEvents>(event: Event, listener: (...values: WindowEvents[Event]) => void) {
    return this.#events.on(event, listener);
  }

  focus() {
    attempt(this.#frame.leave('minimized').then(() => this.page.session.send('Page.bringToFront')));
  }

  minimize() {
    attempt(this.#frame.enter('minimized'));
  }

  toggleMaximized() {
    attempt(this.#frame.toggle('maximized'));
  }

  setFullscreen(fullscreen: boolean) {
    attempt(fullscreen ? this.#frame.enter('fullscreen') : this.#frame.leave('fullscreen'));
    // Update the state at once, because the page may ask for it while the window is still changing.
    this.#noteFullscreen(fullscreen);
  }

  setContentSize(size: Size) {
    attempt(this.#frame.enter('normal'));
    attempt(this.#frame.resize(size));
  }

  setBackgroundColor(color: string) {
    this.page.session.post('Emulation.setDefaultBackgroundColorOverride', { color: rgb(color) });
  }

  toggleDevTools() {
    attempt(this.#toggleDevTools());
  }

  async requestMedia(kind: 'camera' | 'microphone') {
    const devices = kind === 'camera' ? '{ video: true }' : '{ audio: true }';
    return (await evaluateApart(this.page, `(${OPEN_FOR_A_MOMENT})(${devices})`)) === true;
  }

  send(channel: string, ...values: unknown[]) {
    this.#channel.send({ channel, values });
  }

  close() {
    this.destroyed = true;
    this.page.browser.post('Target.closeTarget', { targetId: this.page.id });
  }

  /** Handlers for the calls of the page script. */
  #pageCalls(): PageCallHandlers {
    const { messages, policy, schemes } = this.#platform;
    return {
      request: (caller, channel, args) => messages.request(channel, args, { window: this, ...caller }),
      message: (caller, channel, args) => messages.message(channel, args, { window: this, ...caller }),
      load: (_caller, url) =>
        loadOwn(schemes, url) ?? Promise.reject(new Error(`Unknown URL scheme: ${url}`)),
      leave: (_caller, url) => policy.leave(url),
      pressed: (_caller, key) => this.#news.emit('pressed', key),
      resized: () => this.#frame.settle(),
      // Read the current state, because it may have changed again since the page sent this.
      'fullscreen-changed': () =>
        attempt(this.#frame.isIn('fullscreen').then((fullscreen) => this.#noteFullscreen(fullscreen))),
      painted: () => {
        this.#setTitle();
        this.#hasPainted = true;
        if (!this.#wasReady) this.#events.emit('ready');
        this.#wasReady = true;
      },
    };
  }

  /** Also called by `setFullscreen`, because the page notices no change if the desktop doesn't resize the window. */
  #noteFullscreen(fullscreen: boolean) {
    if (fullscreen === this.fullscreen) return;
    this.fullscreen = fullscreen;
    this.#events.emit('fullscreen-changed', fullscreen);
  }

  /** Window titles come from the document's title, which the page doesn't know for this window. */
  #setTitle() {
    const { title } = this.options;
    const expression = `document.title = ${JSON.stringify(title)}`;
    if (title !== undefined) this.page.session.post('Runtime.evaluate', { expression });
  }

  async #toggleDevTools() {
    const { browser, id: targetId } = this.page;
    try {
      await browser.send('Target.closeTarget', { targetId: this.#devTools });
    } catch {
      // The developer tools were not open.
      const devTools = await browser.send('Target.openDevTools', { targetId });
      this.#devTools = devTools.targetId;
    }
  }
}
