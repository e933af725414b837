import type { Socket } from 'socket.io-client';
import type { GameCommands, GameServerEvents } from '#shared/api/game-events';
import { onSessionTokenChange } from '../session/session';
import { connectionAsPlayer } from './service-connection';

export type GameSocket = Socket<GameServerEvents, GameCommands>;

let socket: GameSocket | null = null;

/** The connection of the room that the player is in: each room gets a fresh one. It connects when the room is joined. */
export function getGameSocket(): GameSocket {
  socket ??= connectionAsPlayer('/game');
  return socket;
}

export function getConnectedGameSocket(): GameSocket {
  const connection = getGameSocket();
  if (!connection.active) connection.connect();
  return connection;
}

export function closeGameSocket(): void {
  const closing = socket;
  socket = null;
  closing?.disconnect();
}

// What still waits to be sent then, as the receipt of a last capture, is the player's who leaves.
onSessionTokenChange(closeGameSocket);
