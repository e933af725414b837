/**
 * The interface through which the main process uses the desktop. It is implemented for an installed Chromium in
 * `chromium/`, and for tests of the main process in `fake.ts`.
 */

export type Unsubscribe = () => void;

export interface Size {
  width: number;
  height: number;
}

export type PermissionName = 'media' | 'fullscreen' | 'clipboard-sanitized-write' | 'geolocation';

export interface WindowOptions {
  url: string;
  /** The size of the page's viewport, without the window's frame. */
  contentSize: Size;
  minContentSize?: Size;
  /** Shown until the page has painted, so that the window doesn't flash. */
  backgroundColor: string;
  title?: string;
  fullscreen?: boolean;
  /**
   * Centres the window on the screen. If it doesn't fit into the work area with its frame, its content is made smaller,
   * down to the minimum size.
   */
  fitToScreen?: boolean;
}

export interface WindowEvents {
  /** The page has painted for the first time. */
  ready: [];
  'fullscreen-changed': [fullscreen: boolean];
  closed: [];
}

/** `quality` is 0 to 100. Wider pictures are scaled down to `maxWidth` pixels. */
export interface JpegOptions {
  quality: number;
  maxWidth: number;
}

export interface CapturedPage {
  readonly isEmpty: boolean;
  /** Encodes the picture. Free of cost with the options that were passed to `capturePage`. */
  toJpeg(options: JpegOptions): Promise<Uint8Array>;
}

/** A native window with one page. Calls on a destroyed window do nothing. */
export interface DesktopWindow {
  /** True as soon as `close()` is called or the user closes the window. The `closed` event follows later. */
  readonly destroyed: boolean;
  readonly fullscreen: boolean;
  focus(): void;
  minimize(): void;
  /** A maximised window returns to its previous size. */
  toggleMaximized(): void;
  setFullscreen(fullscreen: boolean): void;
  setContentSize(size: Size): void;
  setBackgroundColor(color: string): void;
  toggleDevTools(): void;
  /**
   * Opens the device briefly, so that the operating system asks for permission. Returns whether the page may use it.
   */
  requestMedia(kind: 'camera' | 'microphone'): Promise<boolean>;
  capturePage(options: JpegOptions): Promise<CapturedPage>;
  /** Sends a message to the page. It is dropped if the page is gone. */
  send(channel: string, ...values: unknown[]): void;
  close(): void;
  on<Event extends keyof WindowEvents>(
    event: Event,
    listener: (...values: WindowEvents[Event]) => void,
  ): Unsubscribe;
}

/** The sender of a page's message. These values come from the browser, so that the page can't fake them. */
export interface PageSender {
  readonly window: DesktopWindow;
  readonly url: string;
  readonly isTopFrame: boolean;
}

export interface PageMessages {
  /**
   * Handles a request. Errors reject the page's call with the same message. Requests arrive in the order in which the
   * page makes them. Byte arrays among the arguments arrive as an `AsyncIterable<Uint8Array>` that can be read once.
   */
  request(channel: string, args: unknown[], sender: PageSender): Promise<unknown>;
  /** Handles a message without an answer. */
  message(channel: string, args: unknown[], sender: PageSender): void;
}

export interface SchemeAnswer {
  status: number;
  headers: Readonly<Record<string, string>>;
  body: Uint8Array | string;
}

export interface LostProcess {
  kind: 'page' | 'child';
  /** The role of the process, as the platform names it. */
  type: string;
  reason: string;
  exitCode: number;
}

/**
 * An uncaught error whose details the browser hides from the page: for scripts loaded from a file, `error` events
 * contain no details, and unhandled rejections fire no event.
 */
export interface HiddenError {
  /** The browser's error message. */
  text: string;
  /** URL, line and column in the script. */
  place: string;
  pageUrl: string;
}

/** Rules for pages. They are checked for every page and URL. */
export interface PagePolicy {
  /** Whether a window may show this URL. Navigation to others is blocked. */
  mayNavigate(url: string): boolean;
  /** Called with a URL that a page wanted to open in a new window, but may not. */
  leave(url: string): void;
  permissions: readonly PermissionName[];
  /** Whether the page at this URL gets the permissions. Otherwise they are refused without asking the user. */
  mayAsk(url: string): boolean;
}

/** The browser starts with the first window, so open that before doing anything else. */
export interface Platform {
  /** Name and version of the browser; "" until the first window opens. */
  readonly browserVersion: string;
  /**
   * Resolves before any message of the page arrives. The first window's page is loading meanwhile; pictures with one of
   * our own schemes fail until then.
   */
  openWindow(options: WindowOptions): Promise<DesktopWindow>;
  /** Opens a URL in the user's own browser. */
  openExternal(url: string): void;
  registerShortcut(key: 'F12', action: () => void): Unsubscribe;
  onProcessLost(listener: (process: LostProcess) => void): Unsubscribe;
  onHiddenError(listener: (error: HiddenError) => void): Unsubscribe;
  /** The user has closed the last window. Not called after `quit()`. A new window may be opened. */
  onAllWindowsClosed(listener: () => void): Unsubscribe;
  /** Closes all windows and ends the browser. */
  quit(): Promise<void>;
}

export type StartPlatform = (options: PlatformOptions) => Promise<Platform>;

export interface PlatformOptions {
  /** The browser's profile folder. Must contain nothing else. */
  profileDir: string;
  /** Path of the browser. By default it is searched in the usual locations. */
  browser?: string;
  messages: PageMessages;
  policy: PagePolicy;
  /** Scheme → function that loads its URLs, for images and for `fetch` in the page. */
  schemes: Readonly<Record<string, (url: URL) => Promise<SchemeAnswer>>>;
  /** The folder with the page's files. Pages can't access other local files. */
  pageDir: string;
  disableVideoOverlays?: boolean;
  /** Lets tests attach to the browser. It writes its port to `DevToolsActivePort` in the profile. */
  remoteDebugging?: boolean;
  /** Opens no visible windows. */
  headless?: boolean;
}
