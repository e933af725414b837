import { io, type ManagerOptions, type Socket, type SocketOptions } from 'socket.io-client';
import { deviceNow } from '#shared/lib/now';
import { SERVER_ORIGIN } from '../api/origin';
import { installTosRequiredHook } from '../api/refusals';
import { sessionToken } from '../session/session';

const SENT_AWAY_MS = 5000;

/** A connection to one namespace of the service. Whoever needs it opens it, and when it is lost, it comes back by itself. */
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
 * A service that shuts down in good order ends its connections itself, and the socket client takes that for good. Whom
 * it sends away again at once stays away.
 */
function comeBackAfterRestarts(connection: Socket): void {
  let cameBackAt = Number.NEGATIVE_INFINITY;
  connection.on('disconnect', (reason) => {
    if (reason !== 'io server disconnect' || deviceNow() - cameBackAt < SENT_AWAY_MS) return;
    cameBackAt = deviceNow();
    connection.connect();
  });
}

/** In the name of whoever is signed in now, for what ends with their session. A guest tells no name at all. */
export function connectionAsPlayer(namespace: '/game' | '/tournament'): Socket {
  const token = sessionToken();
  return serviceConnection(namespace, token === null ? {} : { auth: { token } });
}
