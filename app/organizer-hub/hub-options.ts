/*
 * Builds the mount options that don't depend on the place shown. The page that mounts the hub adds
 * the initial place and the navigate callback.
 */
import type { HubMountOptions } from '#modules/organizer-hub/hub-host';
import { buildHubLinks } from '#shared/links/host-links';
import { SERVER_ORIGIN } from '../core/api/origin';
import { hubApiBinary, hubApiRequest, hubUpload } from '../core/page-modules/host-requests';
import { navStateHandoff, openExternalHttp } from '../core/page-modules/in-app-links';
import { useAuthStore } from '../core/session/auth-store';

/** The options to mount the organizers' hub, as a whole or embedded in another page. */
export function organizerHubOptions(): HubMountOptions {
  // getState reads the player's id once per call without subscribing, so a hub that is already
  // mounted keeps the id it was given.
  return {
    api: (...request) => hubApiRequest(SERVER_ORIGIN, ...request),
    upload: (...file) => hubUpload(SERVER_ORIGIN, ...file),
    apiBinary: (path) => hubApiBinary(SERVER_ORIGIN, path),
    surface: 'desktop',
    assetOrigin: SERVER_ORIGIN,
    links: buildHubLinks(navStateHandoff),
    me: { id: useAuthStore.getState().playerId },
    billingReturnTo: 'desktop',
    openExternal: openExternalHttp,
  };
}
