import type { Socket } from 'socket.io-client';

/** The events of a connection, and what the connection itself tells. */
type Handlers<Events> = Partial<Events> & { connect?(): void; disconnect?(): void };

/** Listens until the returned function is called. */
export function handleEvents<Events extends object>(
  connection: Socket<Events>,
  handlers: Handlers<Events>,
): () => void {
  const socket: Socket = connection;
  const entries = Object.entries(handlers);
  for (const [event, handler] of entries) socket.on(event, handler);
  return () => {
    for (const [event, handler] of entries) socket.off(event, handler);
  };
}
