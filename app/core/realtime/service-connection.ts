import { io, type ManagerOptions, type Socket, type SocketOptions } from 'socket.io-client';
import { deviceNow } from '#shared/lib/now';
import { SERVER_ORIGIN } from '../api/origin';
import { installTosRequiredHook } from '../api/refusals';
import { sessionToken } from '../session/session';

const SENT_AWAY_MS = 5000;

/** A connection to a namespace of the service. The caller opens it; after a loss it reconnects by itself. */
export function serviceConnection(
  namespace: string,
  options: Partial<ManagerOptions & SocketOptions>,
): Socket {
  const connection = io(SERVER_ORIGIN + namespace, {
    ...options,
    autoConnect: false,
    transports: ['polling', 'websocket'],
  });
  installTosRequiredHook(connection);
  comeBackAfterRestarts(connection);
  return connection;
}

/**
 * When the service restarts, it closes its connections, and the socket client doesn't reconnect after that. This does,
 * but not if the service closes the new connection within `SENT_AWAY_MS` again: then it refuses the player.
 */
function comeBackAfterRestarts(connection: Socket): void {
  let cameBackAt = Number.NEGATIVE_INFINITY;
  connection.on('disconnect', (reason) => {
    if (reason !== 'io server disconnect' || deviceNow() - cameBackAt < SENT_AWAY_MS) return;
    cameBackAt = deviceNow();
    connection.connect();
  });
}

/**
 * A connection with the token of the signed-in player. Close it when the session ends. For guests the `auth` data is
 * empty.
 */
export function connectionAsPlayer(namespace: '/game' | '/tournament'): Socket {
  const token = sessionToken();
  return serviceConnection(namespace, token === null ? {} : { auth: { token } });
}
