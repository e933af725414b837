import { nothing } from '#shared/lib/reading';
import { callService, isRefusal } from '../../core/api/call-service';

export type LobbyFinding = 'open' | 'unknown' | 'out of reach';

/** Whether there is a lobby of that code to sit down in. */
export function findLobby(code: string): Promise<LobbyFinding> {
  return callService(`/api/lobbies/${encodeURIComponent(code)}`, nothing).then(
    () => 'open',
    (error) => (isRefusal(error) ? 'unknown' : 'out of reach'),
  );
}
