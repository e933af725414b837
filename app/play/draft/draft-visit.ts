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

/** How long the result is shown before the match opens. */
const TO_ROOM_MS = 1000;

interface DraftVisitor {
  navigate(path: string): void;
  /** Called when the service refuses a move. The draft continues. */
  onRefusal(text: string): void;
}

/** Joins the draft of a lobby. The returned function stops listening, but doesn't give up the seat. */
export function visitDraft(lobbyCode: string, { navigate, onRefusal }: DraftVisitor): () => void {
  const { setDraft, setPlayerId, setLobbyCode, reset } = useDraftStore.getState();
  // After a reload only the id from the session is left.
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
        // `active` is false if the service refused the connection. Otherwise it reconnects by itself.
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
    // The lobby ends with its draft, and no one can be invited to it any more.
    useLobbyStore.getState().reset();
  };
}

type DraftMove = Exclude<keyof DraftCommands, 'draft:start' | 'draft:join'>;
type Choice<Move extends DraftMove> = Omit<Parameters<DraftCommands[Move]>[0], 'lobbyCode' | 'playerId'>;

/** Sends a move of the player. The service answers with `draft_state_update`. */
export function sendDraftMove<Move extends DraftMove>(move: Move, choice: Choice<Move>): void {
  const { lobbyCode, playerId } = useDraftStore.getState();
  const connection: Pick<Socket, 'emit'> = getSocket();
  const event: string = move;
  const mover = move === 'draft:skip_reveal' ? {} : { playerId };
  if (lobbyCode) connection.emit(event, { lobbyCode, ...mover, ...choice });
}
