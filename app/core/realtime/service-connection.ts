import { io, type ManagerOptions, type Socket, type SocketOptions } from 'socket.io-client';
import { SERVER_ORIGIN } from '../api/origin';
import { installTosRequiredHook } from '../api/refusals';
import { sessionToken } from '../session/session';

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
  return connection;
}

/** In the name of whoever is signed in now, for what ends with their session. A guest tells no name at all. */
export function connectionAsPlayer(namespace: '/game' | '/tournament'): Socket {
  const token = sessionToken();
  return serviceConnection(namespace, token === null ? {} : { auth: { token } });
}
