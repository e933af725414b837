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

/** A window that shows nothing and keeps what was done to it. */
export class FakeWindow implements DesktopWindow {
  readonly #events = new Emitter<WindowEvents>();
  readonly options: WindowOptions;
  /** What the page was sent, as it would have arrived there. */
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

  /** Makes something happen that the page or the user would do. */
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

  /** `closed` comes later, as it does with a real window: a newer one may be open by then. */
  close() {
    if (this.destroyed) return;
    this.destroyed = true;
    queueMicrotask(() => this.emit('closed'));
  }
}

/** Stands in for the desktop in tests of the main process, which gets `start` in place of the real one. */
export class FakePlatform {
  readonly #events = new Emitter<{ 'all-closed': []; F12: [] }>();
  #options: PlatformOptions | null = null;
  /** Every window ever opened, the oldest first. */
  readonly windows: FakeWindow[] = [];
  /** Addresses handed to the user's own browser. */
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

  /** What the main process started the platform with. */
  get options(): PlatformOptions {
    if (!this.#options) throw new Error('The main process has not started the platform.');
    return this.#options;
  }

  /** Calls the main process as a page does: from the first open window's top frame, unless told otherwise. */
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
    if (!window) throw new Error('No window is open that could send this.');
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
