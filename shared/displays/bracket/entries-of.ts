import { isRecord, type UnknownRecord } from '#shared/lib/records';

/**
 * The entries of a list as records. Invalid ones become empty records instead of being dropped, since the position of a
 * match in its column determines the next match.
 */
export function entriesOf(value: unknown): UnknownRecord[] {
  return Array.isArray(value) ? value.map((entry) => (isRecord(entry) ? entry : {})) : [];
}
