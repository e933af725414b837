/*
 * Assembles what the store hub needs from the desktop client: requests bound to the server's
 * origin, the viewer, and the options for the organizer hub and the tournament console.
 */
import type { StoreHubMountOptions } from '#modules/store-hub/store-host';
import { eventRoute } from '#shared/links/place-routes';
import { SERVER_ORIGIN } from '../core/api/origin';
import { hubApiRequest, hubUpload } from '../core/page-modules/host-requests';
import { useAuthStore } from '../core/session/auth-store';
import { organizerHubOptions } from '../organizer-hub/hub-options';
import { tournamentConsoleOptions } from '../tournaments/organize/console-options';

/** The options to mount the store hub, some of which it passes on to embedded modules. */
export function storeHubOptions(): StoreHubMountOptions {
  // The player id is read once per call, so a hub that is already mounted doesn't learn of a later
  // change.
  return {
    api: (...request) => hubApiRequest(SERVER_ORIGIN, ...request),
    upload: (...file) => hubUpload(SERVER_ORIGIN, ...file),
    surface: 'desktop',
    assetOrigin: SERVER_ORIGIN,
    viewer: { id: useAuthStore.getState().playerId },
    hubOptions: organizerHubOptions(),
    consoleOptions: { ...tournamentConsoleOptions(), eventLink: eventRoute },
  };
}
