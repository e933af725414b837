import type { Socket } from 'socket.io-client';
import type { EventsOf, EventTable } from '#shared/api/events';
import { nothing, read } from '#shared/lib/reading';

/** What the connection itself tells. */
const CONNECTION_EVENTS = { connect: nothing, disconnect: nothing };

type Handlers<Table extends EventTable> = Partial<EventsOf<Table & typeof CONNECTION_EVENTS>>;

/**
 * Listens until the returned function is called. Handlers get what the table's schemas read; a value that is broken
 * as a whole reaches nobody.
 */
export function handleEvents<Table extends EventTable>(
  connection: Pick<Socket, 'on' | 'off'>,
  handlers: Handlers<Table>,
  table?: Table,
): () => void {
  const listeners = Object.entries({ ...CONNECTION_EVENTS, ...table }).flatMap(([event, schema]) => {
    const handler: ((value: unknown) => void) | undefined = handlers[event];
    if (!handler) return [];
    const listener = (value: unknown) => {
      const { success, output } = read(schema, value);
      if (success) handler(output);
    };
    return [[event, listener] as const];
  });
  for (const [event, listener] of listeners) connection.on(event, listener);
  return () => {
    for (const [event, listener] of listeners) connection.off(event, listener);
  };
}
