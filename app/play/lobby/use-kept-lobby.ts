import { LobbySummary } from '#shared/api/lobbies';
import { deviceNow } from '#shared/lib/now';
import { LOBBY_KEPT_MS } from '#shared/lobby/lobby-settings';
import { callService } from '../../core/api/call-service';
import { useAnswer } from '../../core/async/use-answer';
import { useLobbyStore } from './lobby-store';

/**
 * The lobby that the player has recently left, if it still has seats for them and one other player. Null while they are
 * in a lobby.
 */
export function useKeptLobby(): LobbySummary | null {
  const code = useLobbyStore(({ lobby, lastLobby, leftAt }) => {
    const isKept = !lobby && deviceNow() - leftAt < LOBBY_KEPT_MS;
    return (isKept && lastLobby?.code) || null;
  });
  const { answer } = useAnswer(code, () => callService(`/api/lobbies/${code}`, LobbySummary));
  return answer && answer.playerCount + 2 <= answer.maxPlayers ? answer : null;
}
