import type { LobbyState } from '#shared/api/lobbies';
import { deviceNow } from '#shared/lib/now';
import { forgiving, number, optional, record } from '#shared/lib/reading';
import { LOBBY_KEPT_MS } from '#shared/lobby/lobby-settings';
import { callService } from '../../core/api/call-service';
import { useAnswer } from '../../core/async/use-answer';
import { useLobbyStore } from './lobby-store';

/** Some services only answer that the lobby exists. */
const LobbySeats = forgiving(record({ playerCount: optional(number), maxPlayers: optional(number) }));

/**
 * The lobby that the player has recently left, if it still has seats for them and one other player. Null while they are
 * in a lobby.
 */
export function useKeptLobby(): LobbyState | null {
  const left = useLobbyStore(({ lobby, lastLobby, leftAt }) => {
    const isKept = !lobby && deviceNow() - leftAt < LOBBY_KEPT_MS;
    return isKept ? lastLobby : null;
  });
  const code = left?.code || null;
  const { answer } = useAnswer(code, () => callService(`/api/lobbies/${code}`, LobbySeats));
  if (!answer) return null;
  const { playerCount = 0, maxPlayers = Infinity } = answer;
  return playerCount + 2 <= maxPlayers ? left : null;
}
