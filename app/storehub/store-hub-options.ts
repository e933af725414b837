/*
 * Builds the one options object with which the desktop app mounts the store hub. The request
 * functions are bound to the server's origin here, so callers pass just the remaining arguments.
 * The hub and its hubOptions share the same api and upload, while the tournament console gets a
 * pair of its own. The player's id and name are read from the auth store during the call, so
 * options built earlier don't follow a later change of session.
 */
import { buildHubLinks } from '#shared/links/host-links';
import type { StoreHubMountOptions } from '#shared/storehub-ui/hub-host';
import { SERVER_ORIGIN } from '../core/api/origin';
import {
  consoleApiRequest,
  consoleUpload,
  hubApiBinary,
  hubApiRequest,
  hubUpload,
} from '../core/page-modules/host-requests';
import { navStateHandoff, openExternalHttp } from '../core/page-modules/in-app-links';
import { saveOwnerKey } from '../core/page-modules/owner-keys';
import { useAuthStore } from '../core/session/auth-store';

/** What the hub may use in the player's name, and what it hands on to the modules within it. */
export function storeHubOptions(): StoreHubMountOptions {
  const { playerId } = useAuthStore.getState();
  const requests = {
    api: (...request: [string, string, unknown?]) => hubApiRequest(SERVER_ORIGIN, ...request),
    upload: (...file: [string, File]) => hubUpload(SERVER_ORIGIN, ...file),
    surface: 'desktop',
    assetOrigin: SERVER_ORIGIN,
  };
  return {
    ...requests,
    viewer: { id: playerId },
    modules: {
      // The dynamic import starts when the hub calls this, not when the options are built.
      organizerHub: async () => (await import('../organizer/hub-runtime')).organizerHubRuntime(),
      tournamentConsole: async () =>
        (await import('../tournaments/organize/console-runtime')).tournamentConsoleRuntime(),
    },
    hubOptions: {
      ...requests,
      apiBinary: (path) => hubApiBinary(SERVER_ORIGIN, path),
      links: buildHubLinks(navStateHandoff),
      me: { id: playerId },
      billingReturnTo: 'desktop',
      openExternal: openExternalHttp,
    },
    consoleOptions: {
      api: (...request) => consoleApiRequest(SERVER_ORIGIN, ...request),
      upload: (...file) => consoleUpload(SERVER_ORIGIN, ...file),
      surface: 'desktop',
      serverOrigin: SERVER_ORIGIN,
      me: { playerId, displayName: useAuthStore.getState().displayName },
      // Encoding keeps the id within one path segment: a/b gives /events/a%2Fb.
      eventLink: (id) => `/events/${encodeURIComponent(id)}`,
      onOwnerKey: saveOwnerKey,
    },
  };
}
