import { listOf } from './lists';

export type UnknownRecord = Record<string, unknown>;

/** A plain record of fields: lists, null and everything that is no object are not. */
export function isRecord(value: unknown): value is UnknownRecord {
  return typeof value === 'object' && value !== null && !Array.isArray(value);
}

/** Whether `key` is one of the table's own keys, so that "toString" is never found in a table. */
export function hasOwnKey<T extends object>(table: T, key: unknown): key is Extract<keyof T, string> {
  return typeof key === 'string' && Object.hasOwn(table, key);
}

/** The table's entry for a key from outside, or undefined when the table has no such key of its own. */
export function ownValue<V>(table: Readonly<Record<string, V>>, key: unknown): V | undefined {
  return hasOwnKey(table, key) ? table[key] : undefined;
}

/** Whether the value is one of a closed list, for guards of string unions. */
export function isOneOf<T>(values: readonly T[], value: unknown): value is T {
  return (values as readonly unknown[]).includes(value);
}

/** The record, or one without fields when something else stands in its place. */
export function recordOf<T extends object>(value: T | null | undefined): Partial<T>;
export function recordOf(value: unknown): UnknownRecord;
export function recordOf(value: unknown): UnknownRecord {
  return isRecord(value) ? value : {};
}

/** The records of a list, in case something else stands in it or in its place. */
export function recordsIn<T extends object>(list: readonly T[] | null | undefined): T[] {
  return listOf(list).filter((entry) => isRecord(entry));
}
