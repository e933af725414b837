import { defaultOf, type Read, read, type Schema } from '#shared/lib/reading';

/** What one end of a connection sends: a schema for each event's value, `nothing` for those without one. */
export type EventTable = Readonly<Record<string, Schema>>;

/** The same as the connection's library wants it. */
export type EventsOf<Table extends EventTable> = {
  [Event in keyof Table]: (...values: ValuesOf<Read<Table[Event]>>) => void;
};

type ValuesOf<Value> = undefined extends Value ? [value?: Value] : [value: Value];

/**
 * A listener for each event that has a handler. Handlers get what the table's schemas read; a value that is broken as
 * a whole, or missing where one must be there, reaches nobody.
 */
export function listenersOf<Table extends EventTable>(
  table: EventTable,
  handlers: Partial<EventsOf<Table>>,
): [event: string, listener: (value: unknown) => void][] {
  return Object.entries(table).flatMap(([event, schema]) => {
    const handler: ((value: unknown) => void) | undefined = handlers[event];
    if (!handler) return [];
    const listener = (value: unknown) => {
      // Some services send null where there is nothing to tell.
      const { success, output } = read(schema, value ?? defaultOf(schema));
      if (success) handler(output);
    };
    return [[event, listener]];
  });
}
