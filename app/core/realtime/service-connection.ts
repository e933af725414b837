import { io, type ManagerOptions, type Socket } from 'socket.io-client';
import type { ConnectionAuth } from '#shared/api/root-namespace';
import { SERVER_ORIGIN } from '../api/origin';
import { installTosRequiredHook } from '../api/refusals';
import { sameSession, sessionToken } from '../session/session';
import { refusedConnections } from './refused-connections';

interface ConnectionOptions
  extends Partial<Pick<ManagerOptions, 'forceNew' | 'reconnectionDelay' | 'reconnectionDelayMax'>> {
  /** Connects again after the service has ended or refused the connection, if anybody still wants it. */
  reopen(): void;
}

/**
 * A connection to one namespace of the service, in the name of whoever is signed in each time it connects. It is
 * opened by whoever needs it, and comes back by itself from then on.
 */
export function connectionAsPlayer(namespace: string, { reopen, ...options }: ConnectionOptions): Socket {
  const connection = io(SERVER_ORIGIN + namespace, {
    ...options,
    autoConnect: false,
    transports: ['polling', 'websocket'],
    auth: (send) => send({ token: sessionToken() ?? '' } satisfies ConnectionAuth),
  });
  installTosRequiredHook(connection);

  /** The service may have sent everybody away at once, so they don't come back all together. */
  function reopenLater(): void {
    const isSameSession = sameSession();
    setTimeout(() => {
      if (isSameSession()) reopen();
    }, Math.random() * connection.io.reconnectionDelayMax());
  }
  // A lost connection comes back by itself, but not one that the service has ended or refused.
  connection.on('disconnect', (reason) => {
    if (reason === 'io server disconnect') reopenLater();
  });
  connection.on('connect_error', () => {
    if (connection.active) return;
    refusedConnections.tell();
    reopenLater();
  });
  return connection;
}
