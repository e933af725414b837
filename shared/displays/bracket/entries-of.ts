import { isRecord, type UnknownRecord } from '#shared/lib/records';

/** The records of a list. What is none stands as an empty one: the places of the others tell who meets whom. */
export function entriesOf(value: unknown): UnknownRecord[] {
  return Array.isArray(value) ? value.map((entry) => (isRecord(entry) ? entry : {})) : [];
}
