import type { Socket } from 'socket.io-client';
import { type DraftCommands, DraftServerEvents } from '#shared/api/drafts';
import { LobbyServerEvents } from '#shared/api/lobbies';
import { useProfileStore } from '../../core/profile/profile-store';
import { handleEvents } from '../../core/realtime/handle-events';
import { getConnectedSocket, getSocket } from '../../core/realtime/socket';
import { handleAgeGateError } from '../../core/session/age-gate';
import { sessionPlayerId } from '../../core/session/session';
import { useLobbyStore } from '../lobby/lobby-store';
import { useDraftStore } from './draft-store';

/** So long the reveal stays before the room opens. */
const TO_ROOM_MS = 1000;

interface DraftVisitor {
  navigate(path: string): void;
  /** The service refused something; the draft stays as it is. */
  onRefusal(text: string): void;
}

/** Takes part in the lobby's draft until the returned function is called. The seat stays taken then. */
export function visitDraft(lobbyCode: string, { navigate, onRefusal }: DraftVisitor): () => void {
  const { setDraft, setPlayerId, setLobbyCode, reset } = useDraftStore.getState();
  // The session's own is all there is after the page was loaded anew.
  const playerId =
    useLobbyStore.getState().playerId ?? useProfileStore.getState().profile?.id ?? sessionPlayerId();
  if (playerId) setPlayerId(playerId);
  setLobbyCode(lobbyCode);

  const socket = getConnectedSocket();
  let toRoom: ReturnType<typeof setTimeout> | undefined;
  const stopDraft = handleEvents(
    socket,
    {
      connect: () => void socket.emit('draft:join', { lobbyCode }),
      connect_error({ message }) {
        // Whom the service doesn't let in any more would wait for ever; a lost connection comes back.
        if (!socket.active) onRefusal(message);
      },
      draft_state_update: setDraft,
      'draft:error': ({ message, code }) => onRefusal(handleAgeGateError({ code })?.message ?? message),
    },
    DraftServerEvents,
  );
  const stopLobby = handleEvents(
    socket,
    {
      'game:ready'({ roomCode }) {
        toRoom ??= setTimeout(() => navigate(`/game/${encodeURIComponent(roomCode)}`), TO_ROOM_MS);
      },
    },
    LobbyServerEvents,
  );
  socket.emit('draft:start', { lobbyCode });

  return () => {
    clearTimeout(toRoom);
    stopDraft();
    stopLobby();
    reset();
    // It ends with its draft, and nobody is to be invited there any more.
    useLobbyStore.getState().reset();
  };
}

type DraftMove = Exclude<keyof DraftCommands, 'draft:start' | 'draft:join'>;
type Choice<Move extends DraftMove> = Omit<Parameters<DraftCommands[Move]>[0], 'lobbyCode' | 'playerId'>;

/** Makes a move of the player's; the service answers with the draft as it is then. */
export function sendDraftMove<Move extends DraftMove>(move: Move, choice: Choice<Move>): void {
  const { lobbyCode, playerId } = useDraftStore.getState();
  const connection: Pick<Socket, 'emit'> = getSocket();
  const event: string = move;
  const mover = move === 'draft:skip_reveal' ? {} : { playerId };
  if (lobbyCode) connection.emit(event, { lobbyCode, ...mover, ...choice });
}
