import { defaultOf, type Read, read, type Schema } from '#shared/lib/reading';

/** The events that one side of a connection sends: event name → schema of the payload, `nothing` if there is none. */
export type EventTable = Readonly<Record<string, Schema>>;

/** The table as the listener types that the socket library expects. */
export type EventsOf<Table extends EventTable> = {
  [Event in keyof Table]: (...values: ValuesOf<Read<Table[Event]>>) => void;
};

type ValuesOf<Value> = undefined extends Value ? [value?: Value] : [value: Value];

/**
 * Creates a listener for each event that has a handler. The handler gets the parsed payload; an invalid payload is
 * dropped.
 */
export function listenersOf<Table extends EventTable>(
  table: EventTable,
  handlers: Partial<EventsOf<Table>>,
): [event: string, listener: (value: unknown) => void][] {
  return Object.entries(table).flatMap(([event, schema]) => {
    const handler: ((value: unknown) => void) | undefined = handlers[event];
    if (!handler) return [];
    const listener = (value: unknown) => {
      // Some services send null for an empty payload.
      const { success, output } = read(schema, value ?? defaultOf(schema));
      if (success) handler(output);
    };
    return [[event, listener]];
  });
}
