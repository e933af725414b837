import { isWholeBetween } from '#shared/lib/numbers';
import type { Platform, Size } from '../platform/platform';
import type { BridgeTable } from './bridge';
import { sanitizeBroadcastState } from './broadcast-state';
import type { SingleWindow } from './single-window';

const DEFAULT_SIZE: Size = { width: 1920, height: 1080 };

function broadcastSize(width: unknown, height: unknown): Size | null {
  return isWholeBetween(width, 320, 7680) && isWholeBetween(height, 240, 4320) ? { width, height } : null;
}

interface BroadcastOptions {
  platform: Platform;
  mainWindow: SingleWindow;
  broadcastWindow: SingleWindow;
  /** The client page's URL with the broadcast route. */
  url: string;
}

/** Handlers for the window that streaming software captures. It shows the game state that the main window sends. */
export function broadcastHandlers({ platform, mainWindow, broadcastWindow, url }: BroadcastOptions) {
  async function openBroadcastWindow(contentSize: Size) {
    const window = await platform.openWindow({
      url,
      contentSize,
      title: 'Quillmoor — Broadcast',
      backgroundColor: '#000000',
    });
    window.on('closed', () => {
      // A new broadcast window may have opened before the old one reports `closed`. Then it must not be reported as
      // closed.
      if (broadcastWindow.current === null) mainWindow.current?.send('broadcast:closed');
    });
    return window;
  }

  return {
    'broadcast:open': (width, height) => {
      const size = width === undefined && height === undefined ? DEFAULT_SIZE : broadcastSize(width, height);
      return broadcastWindow.show(size && (() => openBroadcastWindow(size)));
    },
    'broadcast:close': () => broadcastWindow.close(),
    'broadcast:is-open': async () => (await broadcastWindow.settled()) !== null,
    'broadcast:resize': async (width, height) => {
      const size = broadcastSize(width, height);
      if (size !== null) (await broadcastWindow.settled())?.setContentSize(size);
    },
    'broadcast:push-state': (pushed) => {
      const state = sanitizeBroadcastState(pushed);
      if (state !== null) broadcastWindow.current?.send('broadcast:state', state);
    },
  } satisfies BridgeTable;
}
