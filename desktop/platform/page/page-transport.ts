import { guardContextMenu } from './context-menu';
import { guardDrops } from './drops';
import { keepBrowserKeys } from './keys';
import { ask, messages, openLink, tell } from './link';
import { guardNavigation } from './navigation';
import { guardNewWindows } from './new-windows';
import { fetchOwnSchemes } from './own-schemes';
import { reportWindowState } from './window-state';

/** Exchanges structured data and byte arrays with the main process. */
export interface PageTransport {
  /** Rejects with the error message of the main process. */
  request(channel: string, args: unknown[]): Promise<unknown>;
  message(channel: string, args: unknown[]): void;
  on(channel: string, callback: (...values: unknown[]) => void): () => void;
}

/**
 * Connects the page to the main process, and turns off browser behaviour that doesn't suit an application. Must run
 * before the page's other scripts.
 */
export function openPageTransport(): PageTransport {
  openLink();
  guardNavigation();
  guardNewWindows();
  keepBrowserKeys();
  guardContextMenu();
  guardDrops();
  fetchOwnSchemes();
  reportWindowState();
  return {
    request: (channel, args) => ask('request', channel, args),
    message: (channel, args) => tell('message', channel, args),
    on: (channel, callback) => messages.on(channel, callback),
  };
}
