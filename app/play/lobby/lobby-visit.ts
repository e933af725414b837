import { JoinLobbyAnswer, type LobbyMessage, LobbyServerEvents } from '#shared/api/lobbies';
import { serviceNow } from '#shared/lib/now';
import { useProfileStore } from '../../core/profile/profile-store';
import { askService } from '../../core/realtime/ask-service';
import { handleEvents } from '../../core/realtime/handle-events';
import { getConnectedSocket, getSocket } from '../../core/realtime/socket';
import { handleAgeGateError } from '../../core/session/age-gate';
import { useAuthStore } from '../../core/session/auth-store';
import { hasSafetyConsent } from '../../core/session/safety-consent';
import { ensureSafetyConsent, showSafetyConsent } from '../../safety/consent/consent-store';
import { useLobbyStore } from './lobby-store';

export interface LobbyChatMessage extends LobbyMessage {
  /** In milliseconds since the epoch. */
  time: number;
}

interface LobbyVisitor {
  navigate(path: string): void;
  onMessage(message: LobbyChatMessage): void;
  onChatError(text: string): void;
  /** The service refused something; the lobby stays usable. */
  onRefusal(text: string): void;
}

export interface LobbyVisit {
  /** Keeps the seat and what is known of the lobby for the draft, which takes both over. */
  goToDraft(): void;
  end(): void;
}

/** The player's stay in a lobby: joins it, again after every outage, and leaves it at the end. */
export function visitLobby(routeCode: string, visitor: LobbyVisitor): LobbyVisit {
  const code = routeCode.toUpperCase();
  const {
    setLobby,
    setPlayerId,
    setConnected,
    setError,
    reset,
    playerId: knownId,
  } = useLobbyStore.getState();
  const { profile } = useProfileStore.getState();
  const playerName = profile?.displayName ?? useAuthStore.getState().displayName ?? 'Player';
  const playerId = knownId ?? profile?.id ?? null;
  let hasEnded = false;
  let isAskingForConsent = false;
  let isGoingToDraft = false;

  async function join(): Promise<void> {
    const answer = await askService('join_lobby', { code, playerName, playerId }, JoinLobbyAnswer);
    // Lost with the connection, it is asked for again when that is back.
    if (hasEnded || !answer) return;
    if (answer.error) {
      setError(handleAgeGateError({ code: answer.code })?.message ?? answer.error);
      if (answer.code === 'CAPTURE_CONSENT_REQUIRED') showSafetyConsent();
      return;
    }
    if (answer.playerId) setPlayerId(answer.playerId);
    if (answer.lobby) setLobby(answer.lobby);
  }

  async function enter(): Promise<void> {
    setConnected(true);
    if (hasSafetyConsent()) return join();
    if (isAskingForConsent) return;
    isAskingForConsent = true;
    const agreed = await ensureSafetyConsent();
    isAskingForConsent = false;
    if (hasEnded) return;
    if (agreed) await join();
    else visitor.navigate('/');
  }

  function goToDraft(lobbyCode = code): void {
    isGoingToDraft = true;
    visitor.navigate(`/draft/${encodeURIComponent(lobbyCode)}`);
  }

  const socket = getConnectedSocket();
  const stopListening = handleEvents(
    socket,
    {
      connect: () => void enter(),
      disconnect: () => setConnected(false),
      lobby_state_update: setLobby,
      chat_message: (message) => visitor.onMessage({ ...message, time: serviceNow() }),
      chat_error: ({ error }) => visitor.onChatError(error || 'Message not sent.'),
      'lobby:error': ({ message }) => visitor.onRefusal(message),
      'game:ready': ({ roomCode }) => visitor.navigate(`/game/${encodeURIComponent(roomCode)}`),
      'draft:starting': ({ lobbyCode }) => goToDraft(lobbyCode),
    },
    LobbyServerEvents,
  );
  if (socket.connected) void enter();

  return {
    goToDraft: () => goToDraft(),
    end() {
      if (hasEnded) return;
      hasEnded = true;
      stopListening();
      if (isGoingToDraft) return;
      getSocket().emit('leave_lobby');
      reset();
    },
  };
}
