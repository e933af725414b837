/**
 * What the main process needs of the desktop it runs on. The one implementation drives an installed Chromium
 * (`chromium/`); `fake.ts` stands in for it in tests of the main process.
 */

export type Unsubscribe = () => void;

export interface Size {
  width: number;
  height: number;
}

export type PermissionName = 'media' | 'fullscreen' | 'clipboard-sanitized-write' | 'geolocation';

export interface WindowOptions {
  url: string;
  /** Size of the page's viewport, not of the outer frame. */
  contentSize: Size;
  minContentSize?: Size;
  /** Shown until the page has painted, so that the window never flashes. */
  backgroundColor: string;
  title?: string;
  fullscreen?: boolean;
  /**
   * Centres the window in the work area of the screen, and shrinks its content, down to the minimum, where the
   * window with its frame would not fit in there.
   */
  fitToScreen?: boolean;
}

export interface WindowEvents {
  /** The page has painted for the first time. */
  ready: [];
  'fullscreen-changed': [fullscreen: boolean];
  closed: [];
}

/** Quality from 0 to 100; a wider picture is scaled down to `maxWidth` pixels. */
export interface JpegOptions {
  quality: number;
  maxWidth: number;
}

export interface CapturedPage {
  readonly isEmpty: boolean;
  /** Encodes the captured picture. Costs nothing for the options that it was captured with. */
  toJpeg(options: JpegOptions): Promise<Uint8Array>;
}

/** A native window with its one page. Everything asked of a destroyed window does nothing. */
export interface DesktopWindow {
  /** True from `close()` on, or from when the user closed it; `closed` follows when the window is gone. */
  readonly destroyed: boolean;
  readonly fullscreen: boolean;
  focus(): void;
  minimize(): void;
  /** Gives a maximised window its former size back. */
  toggleMaximized(): void;
  setFullscreen(fullscreen: boolean): void;
  setContentSize(size: Size): void;
  setBackgroundColor(color: string): void;
  toggleDevTools(): void;
  /** Opens a device for a moment, which has the system ask the user. Answers whether the page may use such devices. */
  requestMedia(kind: 'camera' | 'microphone'): Promise<boolean>;
  capturePage(options: JpegOptions): Promise<CapturedPage>;
  /** Sends a message to the page; one that can't be delivered any more is dropped. */
  send(channel: string, ...values: unknown[]): void;
  close(): void;
  on<Event extends keyof WindowEvents>(
    event: Event,
    listener: (...values: WindowEvents[Event]) => void,
  ): Unsubscribe;
}

/** Where a message of a page comes from, as the browser tells it, never as the page does. */
export interface PageSender {
  readonly window: DesktopWindow;
  readonly url: string;
  readonly isTopFrame: boolean;
}

export interface PageMessages {
  /**
   * Answers a request; what it throws rejects the page's call with the same message. Requests come in the order in which
   * the page makes them, and bytes among their arguments as an `AsyncIterable<Uint8Array>` that can be read once.
   */
  request(channel: string, args: unknown[], sender: PageSender): Promise<unknown>;
  /** Takes a message that expects no answer. */
  message(channel: string, args: unknown[], sender: PageSender): void;
}

export interface SchemeAnswer {
  status: number;
  headers: Readonly<Record<string, string>>;
  body: Uint8Array | string;
}

export interface LostProcess {
  kind: 'page' | 'child';
  /** What the process was for, as the platform names it. */
  type: string;
  reason: string;
  exitCode: number;
}

/**
 * Something that a page neither caught nor was told of: of what fails in a script from a file, its `error` event says
 * nothing, and a rejection has no event at all.
 */
export interface HiddenError {
  /** In the browser's words. */
  text: string;
  /** In the script. */
  place: string;
  pageUrl: string;
}

/** What pages may do. Asked anew for every page and address. */
export interface PagePolicy {
  /** Whether a window may show this address; a page stays where it is rather than go to any other. */
  mayNavigate(url: string): boolean;
  /** An address that a page wanted to open in a new window, and may not. */
  leave(url: string): void;
  permissions: readonly PermissionName[];
  /** Whether the page at this address gets the permissions; all others are refused without a question. */
  mayAsk(url: string): boolean;
}

/** Starts with its first window: open that before anything that can wait. */
export interface Platform {
  /** Name and version of what draws the windows; empty until the first one opens. */
  readonly browserVersion: string;
  /**
   * Answers before anything that the page says arrives. The first window's page starts meanwhile: until it has got
   * an answer it may load its own files and the network, but no picture of one of our own schemes.
   */
  openWindow(options: WindowOptions): Promise<DesktopWindow>;
  /** Opens an address in the user's own browser. */
  openExternal(url: string): void;
  registerShortcut(key: 'F12', action: () => void): Unsubscribe;
  onProcessLost(listener: (process: LostProcess) => void): Unsubscribe;
  onHiddenError(listener: (error: HiddenError) => void): Unsubscribe;
  /** The last window has closed, other than by `quit()`. A new one may be opened. */
  onAllWindowsClosed(listener: () => void): Unsubscribe;
  /** Closes every window and ends everything that the platform started. */
  quit(): Promise<void>;
}

export type StartPlatform = (options: PlatformOptions) => Promise<Platform>;

export interface PlatformOptions {
  /** Holds the browser's profile; nothing else may live in it. */
  profileDir: string;
  /** The browser to drive; found in the usual places when it is not given. */
  browser?: string;
  messages: PageMessages;
  policy: PagePolicy;
  /** Answers the addresses of a scheme of our own, for images and for the page's fetch alike. */
  schemes: Readonly<Record<string, (url: URL) => Promise<SchemeAnswer>>>;
  /** The folder that holds the page's files; no other local file is ever shown or read. */
  pageDir: string;
  disableVideoOverlays?: boolean;
  /** Lets a test attach to the browser, which writes its port to `DevToolsActivePort` in the profile. */
  remoteDebugging?: boolean;
  /** Draws no windows on the screen. */
  headless?: boolean;
}
