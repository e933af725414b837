import type { BridgeHandlers } from '#shared/bridge/protocol';
import type { DesktopWindow, PageMessages, PageSender } from '../platform/platform';

/** Channels that only the main window's page may use; all others take every window that shows the client page. */
const MAIN_WINDOW_CHANNELS = /^(capture:|crash:|storage:|broadcast:push-state$)/;

/** Handlers of some of the channels, those of one-way messages included. */
export type BridgeTable = Partial<BridgeHandlers & { 'broadcast:push-state': (state: unknown) => void }>;

export interface SenderRules {
  isAppUrl(url: string): boolean;
  mainWindow(): DesktopWindow | null;
}

/** Brings what pages ask for to its handlers, once the sender has been found to be allowed to ask. */
export class Bridge implements PageMessages {
  readonly #handlers = new Map<string, (...args: unknown[]) => unknown>();
  readonly #rules: SenderRules;

  constructor(rules: SenderRules) {
    this.#rules = rules;
  }

  handle(handlers: BridgeTable): void {
    for (const [channel, handler] of Object.entries(handlers)) this.#handlers.set(channel, handler);
  }

  async request(channel: string, args: unknown[], sender: PageSender): Promise<unknown> {
    this.#assertAppSender(sender);
    if (MAIN_WINDOW_CHANNELS.test(channel)) this.#assertMainWindowSender(sender);
    const handler = this.#handlers.get(channel);
    if (!handler) throw new Error(`Nothing answers "${channel}"`);
    return handler(...args);
  }

  message(channel: string, args: unknown[], sender: PageSender): void {
    this.request(channel, args, sender).catch(() => {
      // The page expects no answer, and a foreign one must learn nothing.
    });
  }

  #assertAppSender({ isTopFrame, url }: PageSender): void {
    if (!isTopFrame || !this.#rules.isAppUrl(url)) throw new Error('Forbidden sender');
  }

  #assertMainWindowSender({ window }: PageSender): void {
    if (window !== this.#rules.mainWindow()) throw new Error('Forbidden sender');
  }
}
