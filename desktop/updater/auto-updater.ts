/*
 * Turns the events of the update service into statuses for the page. The latest status is kept and
 * also sent to the newest main window, so the page can either wait for messages or ask through the
 * registered handlers. The service, the handlers and the timer of the first check are created
 * once, when the first window is set up outside development.
 */
import type { BridgeHandlers, ChannelsOf, UpdaterStatus } from '#shared/bridge/protocol';
import { roundTo } from '#shared/lib/numbers';
import type { DesktopWindow } from '../platform/platform';
import type { UpdateListener, UpdateService } from '../platform/updates/update-service';

const FIRST_CHECK_DELAY_MS = 4000;

interface UpdaterOptions {
  isDevelopment: boolean;
  createService(listener: UpdateListener): UpdateService;
  /** Registers the updater's handlers on the bridge. */
  handle(handlers: BridgeHandlers<ChannelsOf<'updater'>>): void;
  /** Restarts the application, which then runs the downloaded update. */
  restart(): Promise<void>;
}

/**
 * Returns an empty string for anything but an `Error`, so that callers can add their own fallback
 * with `||`.
 */
const messageOf = (error: unknown) => (error instanceof Error ? error.message : '');

/**
 * Returns a function to call for each new main window. The first call starts the updater; later calls only redirect its
 * status messages.
 */
export function createAutoUpdater({ isDevelopment, createService, handle, restart }: UpdaterOptions) {
  let target: DesktopWindow | null = null;
  let status: UpdaterStatus | null = null;
  let started = false;

  function push(next: UpdaterStatus): void {
    // Kept even when there is no window to send to. It stays null until the service reports its
    // first event.
    status = next;
    target?.send('updater:status', next);
  }

  const listener: UpdateListener = {
    checking: () => push({ state: 'checking' }),
    available: (version) => push({ state: 'available', version }),
    notAvailable: () => push({ state: 'not-available' }),
    progress: (percent) => push({ state: 'downloading', percent: roundTo(percent) }),
    downloaded: (version) => push({ state: 'ready', version }),
    failed: (error) => {
      console.error('[updater] error:', messageOf(error) || error);
      push({ state: 'error', message: messageOf(error) || 'Update check failed' });
    },
  };

  return function setupAutoUpdater(window: DesktopWindow): void {
    // Must come before the early returns, or a later window would never get a status.
    target = window;
    if (isDevelopment) {
      console.log('[updater] dev build — auto-update disabled');
      return;
    }
    if (started) return;
    started = true;

    const service = createService(listener);
    handle({
      'updater:check': async () => {
        // A failed check doesn't reject towards the page. The page gets the latest status instead,
        // which is the error if the service has reported it to the listener.
        await service.check().catch((error) => console.error('[updater] manual check failed:', error));
        return status;
      },
      'updater:status': () => status,
      'updater:restart': restart,
    });
    setTimeout(() => {
      service
        .check()
        .catch((error) => console.error('[updater] startup check failed:', messageOf(error) || error));
    }, FIRST_CHECK_DELAY_MS);
  };
}
