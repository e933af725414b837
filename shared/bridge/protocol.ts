/*
 * Describes the traffic between a page and the main process purely as types, so nothing here
 * checks a message at run time. A page calls a `DesktopBridge` method, the request channel's
 * handler produces the result listed in `BridgeAnswers`, and messages pushed the other way carry
 * the argument tuples of `BridgeEvents`. The channel and handler types are derived from the keys
 * of `BridgeAnswers`, so a new entry there reaches them by itself. `DesktopBridge` is written out
 * separately: the compiler doesn't link its methods to the channels, so a changed result has to be
 * changed in both places.
 */
import type { Look } from '#shared/account/look';

/** The messages between the client page and the main process. */

/** The manifest of a content pack. It is written by the service's build and passed on unchanged. */
export interface PackManifest {
  id: string;
  /**
   * Can be 3 in one manifest and "3" in another. Convert both sides to one type before comparing,
   * because `===` treats these two as different.
   */
  version: string | number;
  gameType?: string;
  name?: string;
}

export interface InstalledPack extends Pick<PackManifest, 'id' | 'version'> {
  path: string;
}

export interface BroadcastStatusEffect {
  name: string;
  stacks: number;
}

export interface BroadcastPlayer {
  id: string;
  name: string;
  characterId: string;
  health: number;
  maxHealth: number;
  cp: number;
  statusEffects: BroadcastStatusEffect[];
}

/**
 * The type sets no bound on the lists or texts. The numbers for that are in
 * `shared/broadcast/state-limits.ts`.
 */
export interface BroadcastState {
  players: BroadcastPlayer[];
  currentPhase: string;
  turnNumber: number;
  activePlayerIndex: number;
}

/**
 * Test `state` before reading another field: `percent` exists only while downloading, `message`
 * only after an error, and `version` only for "available" and "ready".
 */
export type UpdaterStatus =
  | { state: 'checking' }
  | { state: 'available'; version: string }
  | { state: 'not-available' }
  | { state: 'downloading'; percent: number }
  | { state: 'ready'; version: string }
  | { state: 'error'; message: string };

export type CaptureFailure = 'no-key' | 'throttled' | 'empty' | 'error' | 'game-full' | 'storage-full';

/**
 * A failed capture is an ordinary result, not a rejected promise. Callers must test `ok` first,
 * since `seq` and `sha256` exist only on success and `reason` only on failure.
 */
export type CaptureFrameResult =
  { ok: true; seq: number; sha256: string; capturedAt: number } | { ok: false; reason: CaptureFailure };

export interface CaptureBundle {
  frameCount: number;
  /**
   * Null has to be handled separately from an empty array, which is also a valid value of this
   * type.
   */
  bytes: Uint8Array | null;
}

export interface CaptureStats {
  games: number;
  bytes: number;
}

export interface CrashPayload {
  name: string;
  message: string;
  stack: string;
  route: string;
}

export interface CrashSettings {
  enabled: boolean;
  /**
   * May be missing or null, so a test for `undefined` alone lets null through.
   */
  serverOrigin?: string | null;
}

/**
 * The return values of the request channels. There are no types for the arguments: the main process must treat them as
 * unknown and validate them, because any page could send them.
 */
export interface BridgeAnswers {
  'get-app-version': string;
  'get-platform': string;
  'media:request-access': boolean;
  'window:minimize': void;
  'window:maximize': void;
  'window:close': void;
  'window:set-fullscreen': boolean;
  'window:is-fullscreen': boolean;
  'theme:set': boolean;
  'shell:open-external': void;
  'broadcast:open': boolean;
  'broadcast:close': void;
  'broadcast:is-open': boolean;
  'broadcast:resize': void;
  'pack:list-installed': InstalledPack[];
  'pack:read-manifest': PackManifest | null;
  'pack:extract': { path: string };
  'pack:delete': void;
  'pack:get-path': string;
  'pack:read-file': string | null;
  'pack:has-images': boolean;
  'pack:download-and-extract': never;
  'pack:clear-cache': { cleared: true };
  'pack:read-preselection': string[];
  'pack:clear-preselection': void;
  'updater:check': UpdaterStatus | null;
  'updater:status': UpdaterStatus | null;
  'updater:restart': void;
  'capture:frame': CaptureFrameResult;
  'capture:bundle': CaptureBundle;
  'capture:mark-requested': boolean;
  'capture:delete-game': void;
  'capture:delete-all': void;
  'capture:stats': CaptureStats;
  'capture:purge': { deleted: number };
  'crash:report': boolean;
  'crash:configure': boolean;
}

/**
 * Names without a colon, such as "get-platform", are channels too, but they belong to no
 * `ChannelsOf` group.
 */
export type BridgeChannel = keyof BridgeAnswers;

/** The channels with a common prefix, such as "capture:…". */
export type ChannelsOf<Group extends string> = Extract<BridgeChannel, `${Group}:${string}`>;

/** Handlers in the main process. Arguments are unvalidated; a thrown error rejects the call. */
export type BridgeHandlers<Channel extends BridgeChannel = BridgeChannel> = {
  /**
   * Mapping over each channel ties every handler to its own result type.
   * `BridgeHandlers<ChannelsOf<'capture'>>`, for example, demands all seven capture handlers and
   * rejects one that returns the wrong shape. A handler for a `never` channel can't return
   * normally; it has to throw or reject.
   */
  [C in Channel]: (...args: unknown[]) => BridgeAnswers[C] | Promise<BridgeAnswers[C]>;
};

/** Messages from the main process to a page, with their arguments. */
export interface BridgeEvents {
  'window:fullscreen-changed': [fullscreen: boolean];
  'broadcast:state': [state: BroadcastState];
  'broadcast:closed': [];
  'pack:download-progress': [first: unknown, second: unknown];
  'updater:status': [status: UpdaterStatus];
  'app:before-quit': [];
}

/**
 * Each `on…` method of the bridge returns one of these. Keep it and call it when the listener is
 * no longer needed.
 */
type Unsubscribe = () => void;

/** The global object that the desktop application provides to the page. */
export interface DesktopBridge {
  getAppVersion(): Promise<string>;
  getPlatform(): Promise<string>;
  requestMediaAccess(kind: 'camera' | 'microphone'): Promise<boolean>;
  onBeforeQuit(callback: () => void): Unsubscribe;
  /**
   * Returns nothing to await, unlike the requests around it, so the caller doesn't learn from the
   * result whether the state arrived.
   */
  pushBroadcastState(state: BroadcastState): void;
  onBroadcastState(callback: (state: BroadcastState) => void): Unsubscribe;
  window: {
    minimize(): Promise<void>;
    maximize(): Promise<void>;
    close(): Promise<void>;
    setFullscreen(flag: boolean): Promise<boolean>;
    isFullscreen(): Promise<boolean>;
    onFullscreenChange(callback: (fullscreen: boolean) => void): Unsubscribe;
  };
  theme: { set(theme: Look): Promise<boolean> };
  shell: { openExternal(url: string): Promise<void> };
  broadcast: {
    open(width?: number, height?: number): Promise<boolean>;
    close(): Promise<void>;
    isOpen(): Promise<boolean>;
    resize(width: number, height: number): Promise<void>;
    onClosed(callback: () => void): Unsubscribe;
  };
  packs: {
    listInstalled(): Promise<InstalledPack[]>;
    readManifest(packId: string): Promise<PackManifest | null>;
    /** Installs a pack from its zip archive. */
    extract(packId: string, archive: ArrayBuffer | Uint8Array): Promise<{ path: string }>;
    delete(packId: string): Promise<void>;
    getPath(packId: string): Promise<string>;
    readFile(packId: string, name: string): Promise<string | null>;
    hasImages(packId: string): Promise<boolean>;
    /**
     * `Promise<never>` can't fulfil with a value. The compiler therefore treats code after an
     * `await` of it as unreachable, and callers need to handle the rejection.
     */
    downloadAndExtract(packId: string, url: string): Promise<never>;
    clearCache(): Promise<{ cleared: true }>;
    readPreselection(): Promise<string[]>;
    clearPreselection(): Promise<void>;
    /**
     * Both arguments are `unknown`, so a callback must narrow them before use.
     */
    onDownloadProgress(callback: (first: unknown, second: unknown) => void): Unsubscribe;
  };
  updater: {
    check(): Promise<UpdaterStatus | null>;
    /**
     * "updater:status" names both a request and an event. This request may answer null, whereas
     * `onStatus` always passes a status.
     */
    status(): Promise<UpdaterStatus | null>;
    restart(): Promise<void>;
    onStatus(callback: (status: UpdaterStatus) => void): Unsubscribe;
  };
  capture: {
    frame(gameId: string, label: string): Promise<CaptureFrameResult>;
    bundle(gameId: string): Promise<CaptureBundle>;
    markRequested(gameId: string, pending: boolean): Promise<boolean>;
    deleteGame(gameId: string): Promise<void>;
    deleteAll(): Promise<void>;
    stats(): Promise<CaptureStats>;
    purge(allowGraceExpiry: boolean): Promise<{ deleted: number }>;
  };
  crash: {
    report(payload: CrashPayload): Promise<boolean>;
    configure(settings: CrashSettings): Promise<boolean>;
  };
}
