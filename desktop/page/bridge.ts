/*
 * Builds an object whose functions only translate: a call becomes a request on a fixed channel, a
 * subscription goes to the transport, and no state is kept here. Arguments travel as one array in
 * the order of the call. The transport's promise is handed on unchanged, so a rejected request
 * also rejects for the caller. The protocol's types check channel and event names when compiling,
 * while answers and event values are only cast, not checked at run time.
 */
import type { BridgeAnswers, BridgeChannel, BridgeEvents, DesktopBridge } from '#shared/bridge/protocol';
import type { PageTransport } from '../platform/page/page-transport';

/** Creates `window.desktopBridge`, through which the client page calls the main process. */
export function createDesktopBridge(transport: PageTransport): DesktopBridge {
  // Takes the channel first, so that `ask('window:close')` is itself the finished function of the
  // bridge.
  const ask =
    <Channel extends BridgeChannel>(channel: Channel) =>
    (...args: unknown[]) =>
      transport.request(channel, args) as Promise<BridgeAnswers[Channel]>;

  // Hands back what the transport's `on` returns, so ending a subscription is left to the
  // transport.
  const on =
    <Event extends keyof BridgeEvents>(event: Event) =>
    (callback: (...values: BridgeEvents[Event]) => void) =>
      transport.on(event, (...values) => callback(...(values as BridgeEvents[Event])));

  // The test derives channels from the names in the groups: `packs.readFile` must use
  // `pack:read-file`. A new function in a group needs a channel of this form.
  return {
    getAppVersion: ask('get-app-version'),
    getPlatform: ask('get-platform'),
    requestMediaAccess: ask('media:request-access'),
    onBeforeQuit: on('app:before-quit'),
    // Goes out as a message, not a request, so no answer is awaited.
    pushBroadcastState: (...args) => transport.message('broadcast:push-state', args),
    onBroadcastState: on('broadcast:state'),
    window: {
      minimize: ask('window:minimize'),
      maximize: ask('window:maximize'),
      close: ask('window:close'),
      setFullscreen: ask('window:set-fullscreen'),
      isFullscreen: ask('window:is-fullscreen'),
      onFullscreenChange: on('window:fullscreen-changed'),
    },
    theme: { set: ask('theme:set') },
    shell: { openExternal: ask('shell:open-external') },
    broadcast: {
      open: ask('broadcast:open'),
      close: ask('broadcast:close'),
      isOpen: ask('broadcast:is-open'),
      resize: ask('broadcast:resize'),
      onClosed: on('broadcast:closed'),
    },
    packs: {
      listInstalled: ask('pack:list-installed'),
      readManifest: ask('pack:read-manifest'),
      extract: ask('pack:extract'),
      delete: ask('pack:delete'),
      getPath: ask('pack:get-path'),
      readFile: ask('pack:read-file'),
      hasImages: ask('pack:has-images'),
      downloadAndExtract: ask('pack:download-and-extract'),
      clearCache: ask('pack:clear-cache'),
      readPreselection: ask('pack:read-preselection'),
      clearPreselection: ask('pack:clear-preselection'),
      onDownloadProgress: on('pack:download-progress'),
    },
    updater: {
      check: ask('updater:check'),
      status: ask('updater:status'),
      restart: ask('updater:restart'),
      onStatus: on('updater:status'),
    },
    capture: {
      frame: ask('capture:frame'),
      bundle: ask('capture:bundle'),
      markRequested: ask('capture:mark-requested'),
      deleteGame: ask('capture:delete-game'),
      deleteAll: ask('capture:delete-all'),
      stats: ask('capture:stats'),
      purge: ask('capture:purge'),
    },
    crash: {
      report: ask('crash:report'),
      configure: ask('crash:configure'),
    },
  };
}
