import { Emitter } from './emitter';
import type {
  DesktopWindow,
  PageSender,
  Platform,
  PlatformOptions,
  StartPlatform,
  WindowEvents,
  WindowOptions,
} from './platform';

/** A fake window that records how it was changed. */
export class FakeWindow implements DesktopWindow {
  readonly #events = new Emitter<WindowEvents>();
  readonly options: WindowOptions;
  /** All messages sent to the page. */
  readonly sent: { channel: string; values: unknown[] }[] = [];
  contentSize;
  backgroundColor;
  fullscreen;
  state: 'normal' | 'minimized' | 'maximized' = 'normal';
  devToolsOpen = false;
  destroyed = false;

  constructor(options: WindowOptions) {
    this.options = options;
    this.contentSize = options.contentSize;
    this.backgroundColor = options.backgroundColor;
    this.fullscreen = options.fullscreen ?? false;
  }

  on<Event extends keyof WindowEvents>(event: Event, listener: (...values: WindowEvents[Event]) => void) {
    return this.#events.on(event, listener);
  }

  /** Fires an event that normally comes from the page or the user. */
  emit<Event extends keyof WindowEvents>(event: Event, ...values: WindowEvents[Event]) {
    this.#events.emit(event, ...values);
  }

  focus() {
    if (this.state === 'minimized') this.state = 'normal';
  }

  minimize() {
    this.state = 'minimized';
  }

  toggleMaximized() {
    this.state = this.state === 'maximized' ? 'normal' : 'maximized';
  }

  setFullscreen(fullscreen: boolean) {
    if (this.destroyed || fullscreen === this.fullscreen) return;
    this.fullscreen = fullscreen;
    queueMicrotask(() => this.emit('fullscreen-changed', fullscreen));
  }

  setContentSize(size: { width: number; height: number }) {
    this.contentSize = size;
  }

  setBackgroundColor(color: string) {
    this.backgroundColor = color;
  }

  toggleDevTools() {
    this.devToolsOpen = !this.devToolsOpen;
  }

  mayUseMedia = true;

  async requestMedia() {
    return this.mayUseMedia;
  }

  async capturePage() {
    return { isEmpty: true, toJpeg: async () => new Uint8Array() };
  }

  send(channel: string, ...values: unknown[]) {
    if (!this.destroyed) this.sent.push({ channel, values: structuredClone(values) });
  }

  /** `closed` fires later, as for a real window. Another window may be open by then. */
  close() {
    if (this.destroyed) return;
    this.destroyed = true;
    queueMicrotask(() => this.emit('closed'));
  }
}

/** A fake platform for tests of the main process; pass its `start` as `startPlatform`. */
export class FakePlatform {
  readonly #events = new Emitter<{ 'all-closed': []; F12: [] }>();
  #options: PlatformOptions | null = null;
  /** Every window ever opened, oldest first. */
  readonly windows: FakeWindow[] = [];
  /** URLs opened in the user's own browser. */
  readonly openedOutside: string[] = [];
  hasQuit = false;

  readonly start: StartPlatform = async (options) => {
    this.#options = options;
    return this.#platform;
  };

  readonly #platform: Platform = {
    browserVersion: 'Chrome/140.0.0.0',
    openWindow: async (options) => this.#openWindow(options),
    openExternal: (url) => void this.openedOutside.push(url),
    registerShortcut: (key, action) => this.#events.on(key, action),
    onProcessLost: () => () => {},
    onHiddenError: () => () => {},
    onAllWindowsClosed: (listener) => this.#events.on('all-closed', listener),
    quit: async () => {
      this.hasQuit = true;
      for (const window of this.windows) window.close();
    },
  };

  /** The options with which the main process has started the platform. */
  get options(): PlatformOptions {
    if (!this.#options) throw new Error('The main process has not started the platform');
    return this.#options;
  }

  /** Sends a request as a page does. By default the sender is the top frame of the first open window. */
  async request(channel: string, args: unknown[] = [], sender: Partial<PageSender> = {}): Promise<unknown> {
    const answer = this.options.messages.request(channel, structuredClone(args), this.#sender(sender));
    return structuredClone(await answer);
  }

  message(channel: string, args: unknown[] = [], sender: Partial<PageSender> = {}) {
    this.options.messages.message(channel, structuredClone(args), this.#sender(sender));
  }

  press(key: 'F12') {
    this.#events.emit(key);
  }

  #sender(told: Partial<PageSender>): PageSender {
    const window = told.window ?? this.windows.find(({ destroyed }) => !destroyed);
    if (!window) throw new Error('No window is open from which to send this');
    const shown = this.windows.find((candidate) => candidate === window)?.options.url ?? '';
    return { url: shown, isTopFrame: true, ...told, window };
  }

  #openWindow(options: WindowOptions) {
    const window = new FakeWindow(options);
    this.windows.push(window);
    window.on('closed', () => {
      if (!this.hasQuit && this.windows.every(({ destroyed }) => destroyed)) this.#events.emit('all-closed');
    });
    return window;
  }
}
