import type { ConsoleMountOptions } from '#modules/tournament-console/console-host';
import { SERVER_ORIGIN } from '../../core/api/origin';
import { consoleApiRequest, consoleUpload } from '../../core/page-modules/host-requests';
import { saveOwnerKey } from '../../core/page-modules/owner-keys';
import { useAuthStore } from '../../core/session/auth-store';

/** The options to mount the tournament console, on its own page or embedded in another one. */
export function tournamentConsoleOptions(): ConsoleMountOptions {
  const { playerId, displayName } = useAuthStore.getState();
  return {
    api: (...request) => consoleApiRequest(SERVER_ORIGIN, ...request),
    upload: (...file) => consoleUpload(SERVER_ORIGIN, ...file),
    surface: 'desktop',
    serverOrigin: SERVER_ORIGIN,
    me: { playerId, displayName },
    onOwnerKey: saveOwnerKey,
  };
}
