import type { Socket } from 'socket.io-client';
import type { GameCommands, GameServerEvents } from '#shared/api/game-events';
import { onSessionTokenChange } from '../session/session';
import { connectionAsPlayer } from './service-connection';

export type GameSocket = Socket<GameServerEvents, GameCommands>;

let socket: GameSocket | null = null;

/**
 * The connection of the player's current room. Each room gets a new one. It connects when the player joins the room.
 */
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

// The connection may still hold unsent messages of the previous player, e.g. the receipt for a capture.
onSessionTokenChange(closeGameSocket);
