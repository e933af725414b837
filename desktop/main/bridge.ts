import type { BridgeChannel, BridgeHandlers } from '#shared/bridge/protocol';
import type { DesktopWindow, PageMessages, PageSender } from '../platform/platform';

/** Channels that every window with the client page may use. All others are reserved for the main window. */
const OPEN_CHANNELS: ReadonlySet<string> = new Set<BridgeChannel>([
  'get-app-version',
  'get-platform',
  'media:request-access',
  'window:minimize',
  'window:maximize',
  'window:close',
  'window:set-fullscreen',
  'window:is-fullscreen',
  'theme:set',
  'shell:open-external',
  'broadcast:open',
  'broadcast:close',
  'broadcast:is-open',
  'broadcast:resize',
  'pack:list-installed',
  'pack:read-manifest',
  'pack:extract',
  'pack:delete',
  'pack:get-path',
  'pack:read-file',
  'pack:has-images',
  'pack:download-and-extract',
  'pack:clear-cache',
  'pack:read-preselection',
  'pack:clear-preselection',
  'updater:check',
  'updater:status',
  'updater:restart',
]);

/** Handlers for some of the channels. `broadcast:push-state` is a one-way message. */
export type BridgeTable = Partial<BridgeHandlers & { 'broadcast:push-state': (state: unknown) => void }>;

export interface SenderRules {
  isAppUrl(url: string): boolean;
  mainWindow(): DesktopWindow | null;
}

/**
 * Passes requests and messages of pages to their handlers, after checking that the sender is allowed to use the
 * channel.
 */
export class Bridge implements PageMessages {
  readonly #handlers = new Map<string, (...args: unknown[]) => unknown>();
  readonly #rules: SenderRules;

  constructor(rules: SenderRules) {
    this.#rules = rules;
  }

  handle(handlers: BridgeTable): void {
    for (const [channel, handler] of Object.entries<(...args: unknown[]) => unknown>(handlers)) {
      this.#handlers.set(channel, handler);
    }
  }

  async request(channel: string, args: unknown[], sender: PageSender): Promise<unknown> {
    this.#assertAppSender(sender);
    if (!OPEN_CHANNELS.has(channel)) this.#assertMainWindowSender(sender);
    const handler = this.#handlers.get(channel);
    if (!handler) throw new Error(`No handler for "${channel}"`);
    return handler(...args);
  }

  message(channel: string, args: unknown[], sender: PageSender): void {
    this.request(channel, args, sender).catch(() => {
      // One-way messages have no answer, and an unknown sender must not learn why it was refused.
    });
  }

  #assertAppSender({ isTopFrame, url }: PageSender): void {
    if (!isTopFrame || !this.#rules.isAppUrl(url)) throw new Error('Forbidden sender');
  }

  #assertMainWindowSender({ window }: PageSender): void {
    if (window !== this.#rules.mainWindow()) throw new Error('Forbidden sender');
  }
}
