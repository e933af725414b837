/*
 * Turns unknown values from an answer into typed ones without throwing. A value of the wrong type
 * becomes null or an empty collection, while a list or map loses only its wrong entries.
 */
import { isRecord } from '#shared/lib/records';

/** Readers for single fields of an answer. */

export function textOrNull(value: unknown): string | null {
  return typeof value === 'string' ? value : null;
}

export function booleanOrNull(value: unknown): boolean | null {
  return typeof value === 'boolean' ? value : null;
}

export function textList(value: unknown): string[] {
  return Array.isArray(value) ? value.filter((entry) => typeof entry === 'string') : [];
}

export function textMap(value: unknown): Record<string, string> {
  return entriesOf(value, (entry) => typeof entry === 'string');
}

export function numberMap(value: unknown): Record<string, number> {
  return entriesOf(value, (entry) => typeof entry === 'number');
}

function entriesOf<T>(value: unknown, accepts: (entry: unknown) => entry is T): Record<string, T> {
  const map: Record<string, T> = {};
  if (!isRecord(value)) return map;
  // For textMap, { a: 'x', b: 1 } becomes { a: 'x' }.
  for (const [key, entry] of Object.entries(value)) if (accepts(entry)) map[key] = entry;
  return map;
}
