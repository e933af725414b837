import type { ConsoleMountOptions } from '#modules/tournament-console/console-host';
import { SERVER_ORIGIN } from '../../core/api/origin';
import { consoleApiRequest, consoleUpload } from '../../core/page-modules/host-requests';
import { saveOwnerKey } from '../../core/page-modules/owner-keys';
import { useAuthStore } from '../../core/session/auth-store';

/** What the tournament console may use in the player's name, on its own screens or embedded. */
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
