import { listOf } from './lists';

export type UnknownRecord = Record<string, unknown>;

/** Whether the value is an object, but neither null nor a list. */
export function isRecord(value: unknown): value is UnknownRecord {
  return typeof value === 'object' && value !== null && !Array.isArray(value);
}

/** Whether `key` is an own key of the table. Inherited names such as "toString" don't count. */
export function hasOwnKey<T extends object>(table: T, key: unknown): key is Extract<keyof T, string> {
  return typeof key === 'string' && Object.hasOwn(table, key);
}

/** The entry for a key that comes from outside, or undefined. Inherited names such as "toString" are never found. */
export function ownValue<V>(table: Readonly<Record<string, V>>, key: unknown): V | undefined {
  return hasOwnKey(table, key) ? table[key] : undefined;
}

/** Type guard for unions of strings: whether the value is in the list. */
export function isOneOf<T>(values: readonly T[], value: unknown): value is T {
  return (values as readonly unknown[]).includes(value);
}

/** The value if it is a record, otherwise an empty record. */
export function recordOf<T extends object>(value: T | null | undefined): Partial<T>;
export function recordOf(value: unknown): UnknownRecord;
export function recordOf(value: unknown): UnknownRecord {
  return isRecord(value) ? value : {};
}

/** The records in a list; other entries are dropped, and anything that isn't a list counts as empty. */
export function recordsIn<T extends object>(list: readonly T[] | null | undefined): T[] {
  return listOf(list).filter((entry) => isRecord(entry));
}
