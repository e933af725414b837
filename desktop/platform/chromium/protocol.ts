/*
 * Gives the window layer compile-time types for the debugging protocol; nothing here exists at run
 * time. `Commands` maps each method name to a function type, whose parameter is what the command
 * takes and whose return type is its result, while `Events` maps event names to their parameters.
 * `Session` derives the signatures of `send`, `post`, `on` and `next` from these two maps, so a
 * command or event has to be listed here before it can be used. Results are cast to the declared
 * types without a check, so a wrong declaration compiles and shows up only where the value is
 * used.
 */
import type { Size } from '../platform';

/** Types for the commands and events of the browser's debugging protocol that the window layer uses. */

export type WindowState = 'normal' | 'minimized' | 'maximized' | 'fullscreen';

/**
 * Changes are sent as `Partial<Bounds>`, so `WindowFrame` can set the state alone, or a size
 * without a position.
 */
export interface Bounds extends Size {
  left: number;
  top: number;
  windowState: WindowState;
}

/** The `avail…` fields describe the work area. */
export interface ScreenInfo extends Size {
  devicePixelRatio: number;
  availLeft: number;
  availTop: number;
  availWidth: number;
  availHeight: number;
  /**
   * `WindowFrame` places windows on the primary screen, and on the first one in the list if none
   * is marked.
   */
  isPrimary: boolean;
}

export interface Frame {
  id: string;
  url: string;
  /**
   * Kept apart from `url`, so the full address is `url + urlFragment`. Missing if the address has
   * no fragment.
   */
  urlFragment?: string;
}

/**
 * An exception in the evaluated code doesn't reject the command, because `Session` rejects only on
 * protocol errors. Callers have to check `exceptionDetails` before they use `result`.
 */
interface Evaluation {
  result: { value?: unknown; objectId?: string };
  exceptionDetails?: { text: string; exception?: { description?: string } };
}

/**
 * The entries are function types so that `Parameters` and `ReturnType` can take them apart. An
 * empty parameter list means that `send` accepts no second argument.
 */
export interface Commands {
  'Browser.cancelDownload': (params: { guid: string }) => void;
  'Browser.close': () => void;
  'Browser.getVersion': () => { product: string };
  'Browser.getWindowForTarget': (params: { targetId: string }) => { windowId: number; bounds: Bounds };
  'Browser.grantPermissions': (params: { origin?: string; permissions: readonly string[] }) => void;
  'Browser.setDownloadBehavior': (params: { behavior: 'default'; eventsEnabled: boolean }) => void;
  'Browser.setWindowBounds': (params: { windowId: number; bounds: Partial<Bounds> }) => void;
  'Emulation.clearDeviceMetricsOverride': () => void;
  'Emulation.getScreenInfos': () => { screenInfos: ScreenInfo[] };
  'Emulation.setDefaultBackgroundColorOverride': (params: {
    color: { r: number; g: number; b: number };
  }) => void;
  'Emulation.setDeviceMetricsOverride': (
    params: { deviceScaleFactor: number; mobile: boolean } & Size,
  ) => void;
  'Fetch.continueRequest': (params: { requestId: string }) => void;
  'Fetch.enable': (params: { patterns: { urlPattern: string; resourceType?: 'Document' }[] }) => void;
  'Fetch.failRequest': (params: {
    /**
     * A paused request waits until it is continued, failed or fulfilled with this id.
     */
    requestId: string;
    errorReason: 'Aborted' | 'AccessDenied' | 'Failed';
  }) => void;
  'Fetch.fulfillRequest': (params: {
    requestId: string;
    responseCode: number;
    responseHeaders: { name: string; value: string }[];
    /**
     * In base64, so a body of 72 MiB becomes 96 MiB of text.
     */
    body: string;
  }) => void;
  'IO.close': (params: { handle: string }) => void;
  'IO.read': (params: { handle: string; size: number }) => {
    data: string;
    base64Encoded?: boolean;
    /**
     * The last piece can still contain data, so it has to be used before the reading stops.
     */
    eof: boolean;
  };
  'IO.resolveBlob': (params: { objectId: string }) => { uuid: string };
  'Page.bringToFront': () => void;
  'Page.createIsolatedWorld': (params: { frameId: string; worldName: string }) => {
    executionContextId: number;
  };
  'Page.enable': () => void;
  'Page.getFrameTree': () => { frameTree: { frame: Frame } };
  'Page.getLayoutMetrics': () => {
    /** In CSS pixels. */
    cssVisualViewport: { clientWidth: number; clientHeight: number; zoom: number };
  };
  'Page.navigate': (params: { url: string }) => void;
  'Page.setLifecycleEventsEnabled': (params: { enabled: boolean }) => void;
  'Page.startScreencast': (params: { format: 'jpeg'; quality: number; maxWidth: number }) => void;
  'Page.stopScreencast': () => void;
  'Runtime.callFunctionOn': (params: {
    /**
     * The object becomes `this` in the called function.
     */
    objectId: string;
    functionDeclaration: string;
    arguments?: { value: unknown }[];
    objectGroup?: string;
    awaitPromise?: boolean;
    returnByValue?: boolean;
  }) => Evaluation;
  'Runtime.enable': () => void;
  'Runtime.evaluate': (params: {
    expression: string;
    contextId?: number;
    userGesture?: boolean;
    awaitPromise?: boolean;
    returnByValue?: boolean;
  }) => Evaluation;
  'Runtime.releaseObject': (params: { objectId: string }) => void;
  'Runtime.runIfWaitingForDebugger': () => void;
  'Runtime.setMaxCallStackSizeToCapture': (params: { size: number }) => void;
  'Target.closeTarget': (params: { targetId: string }) => void;
  'Target.openDevTools': (params: { targetId: string }) => { targetId: string };
  'Target.setAutoAttach': (params: {
    autoAttach: boolean;
    /**
     * New targets then stand still until `Runtime.runIfWaitingForDebugger` is sent to them.
     */
    waitForDebuggerOnStart: boolean;
    flatten: boolean;
    filter: { type: string }[];
  }) => void;
  'Target.setDiscoverTargets': (params: { discover: boolean; filter: { type: string }[] }) => void;
}

/**
 * `Session.receive` takes a message without an `id` for an event and passes it on under its
 * `method`, which is the key here.
 */
export interface Events {
  'Browser.downloadProgress': {
    guid: string;
    state: 'inProgress' | 'completed' | 'canceled';
    /** Only set when the download is complete. */
    filePath?: string;
  };
  'Browser.downloadWillBegin': { guid: string };
  'Fetch.requestPaused': {
    requestId: string;
    request: { url: string };
    /**
     * Equal to the page's id for the top frame. A frame inside the page also loads a "Document",
     * so only this field tells the two navigations apart.
     */
    frameId: string;
    resourceType: string;
  };
  'Page.frameNavigated': { frame: Frame };
  'Page.lifecycleEvent': { frameId: string; name: string };
  'Page.navigatedWithinDocument': { frameId: string; url: string };
  'Page.screencastFrame': { data: string };
  'Page.windowOpen': { url: string; windowFeatures: string[]; userGesture: boolean };
  'Runtime.consoleAPICalled': {
    /**
     * Primitive arguments arrive as `value`, objects as a reference in `objectId`. `PageChannel`
     * needs one of each: the name first, then the link.
     */
    args: { value?: unknown; objectId?: string }[];
    executionContextId: number;
  };
  'Runtime.exceptionThrown': {
    exceptionDetails: {
      text: string;
      url?: string;
      /** Zero-based, like `columnNumber`. */
      lineNumber: number;
      columnNumber: number;
      /** Missing if the browser also hides the error from the page. */
      exception?: object;
    };
  };
  'Runtime.executionContextCreated': {
    /**
     * `PageChannel` stores documents under this `id`, and finds them again by the
     * `executionContextId` of later events.
     */
    context: { id: number; auxData: { frameId: string; isDefault: boolean } };
  };
  'Runtime.executionContextDestroyed': { executionContextId: number };
  'Runtime.executionContextsCleared': object;
  'Target.attachedToTarget': {
    sessionId: string;
    targetInfo: { targetId: string; type: string; openerId?: string };
    waitingForDebugger: boolean;
  };
  'Target.detachedFromTarget': { sessionId: string };
  'Target.targetCrashed': { targetId: string; status: string; errorCode: number };
}
