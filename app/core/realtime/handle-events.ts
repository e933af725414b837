import type { Socket } from 'socket.io-client';
import { type EventsOf, type EventTable, listenersOf } from '#shared/api/events';
import { nothing, record, text } from '#shared/lib/reading';

/** The events of the connection itself. */
const CONNECTION_EVENTS = { connect: nothing, disconnect: nothing, connect_error: record({ message: text }) };

type Handlers<Table extends EventTable> = Partial<EventsOf<Table & typeof CONNECTION_EVENTS>>;

/** Adds the handlers to the connection. Returns the function that removes them. */
export function handleEvents<Table extends EventTable>(
  connection: Pick<Socket, 'on' | 'off'>,
  handlers: Handlers<Table>,
  table?: Table,
): () => void {
  const listeners = listenersOf({ ...CONNECTION_EVENTS, ...table }, handlers);
  for (const [event, listener] of listeners) connection.on(event, listener);
  return () => {
    for (const [event, listener] of listeners) connection.off(event, listener);
  };
}
