/*
 * Runs a player's stay in a lobby, from joining to leaving, independently of React. `visitLobby`
 * listens to the socket, writes the lobby state to the store and passes chat, refusals and
 * navigation to the visitor. Each connection leads through `enter`, which first makes sure of the
 * safety consent, to `join`. The caller must call `end` when the visit is over; it stops the
 * listeners and leaves the lobby, unless the player is on the way to the draft.
 */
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
  /** In milliseconds since 1970. */
  time: number;
}

interface LobbyVisitor {
  navigate(path: string): void;
  onMessage(message: LobbyChatMessage): void;
  onChatError(text: string): void;
  /** Called when the service refuses an action. The lobby stays open. */
  onRefusal(text: string): void;
}

export interface LobbyVisit {
  /** Ends the visit without leaving the lobby, because the draft continues with it. */
  goToDraft(): void;
  end(): void;
}

/** Joins a lobby, and again after each lost connection. Leaves it at the end of the visit. */
export function visitLobby(routeCode: string, visitor: LobbyVisitor): LobbyVisit {
  // The code may be typed in any case in the address, and lobbies use capitals.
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
  // The id already known from the lobby comes first, so that a returning player gets their own
  // seat back. The value is read once and reused for later joins.
  const playerId = knownId ?? profile?.id ?? null;
  // Checked after each wait: an answer that comes after `end` must not fill the store again.
  let hasEnded = false;
  let isAskingForConsent = false;
  let isGoingToDraft = false;

  async function join(): Promise<void> {
    const answer = await askService('join_lobby', { code, playerName, playerId }, JoinLobbyAnswer);
    // If the connection was lost, the request is repeated when it is back.
    if (hasEnded || !answer) return;
    if (answer.error) {
      // The age gate may have its own wording for the code. Otherwise the text of the service is
      // shown.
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
    // The connection can drop and return while the question is still open. Without this check the
    // player would be asked twice.
    if (isAskingForConsent) return;
    isAskingForConsent = true;
    const agreed = await ensureSafetyConsent();
    isAskingForConsent = false;
    if (hasEnded) return;
    if (agreed) await join();
    else visitor.navigate('/');
  }

  function goToDraft(lobbyCode = code): void {
    // Set before navigating, because the navigation can unmount the page and so call `end`, which
    // reads the flag.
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
      // The time of arrival by the service's clock, since the message gets its time here.
      chat_message: (message) => visitor.onMessage({ ...message, time: serviceNow() }),
      chat_error: ({ error }) => visitor.onChatError(error || 'Message not sent.'),
      'lobby:error': ({ message }) => visitor.onRefusal(message),
      'game:ready': ({ roomCode }) => visitor.navigate(`/game/${encodeURIComponent(roomCode)}`),
      'draft:starting': ({ lobbyCode }) => goToDraft(lobbyCode),
    },
    LobbyServerEvents,
  );
  // An open socket won't fire `connect` again, so the first join has to be started by hand.
  if (socket.connected) void enter();

  return {
    // The wrapper drops arguments: used as a click handler, `goToDraft` would otherwise take the
    // event for a lobby code.
    goToDraft: () => goToDraft(),
    end() {
      if (hasEnded) return;
      hasEnded = true;
      stopListening();
      // The draft still needs the lobby, so neither the service nor the store is told that the
      // player left.
      if (isGoingToDraft) return;
      getSocket().emit('leave_lobby');
      reset();
    },
  };
}
