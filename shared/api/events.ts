import type { Read, Schema } from '#shared/lib/reading';

/** What one end of a connection sends: a schema for each event's value, `nothing` for those without one. */
export type EventTable = Readonly<Record<string, Schema>>;

/** The same as the connection's library wants it. */
export type EventsOf<Table extends EventTable> = {
  [Event in keyof Table]: (...values: ValuesOf<Read<Table[Event]>>) => void;
};

type ValuesOf<Value> = undefined extends Value ? [value?: Value] : [value: Value];
