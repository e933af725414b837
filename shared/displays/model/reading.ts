import { isRecord, type UnknownRecord } from '#shared/lib/records';
import { cutText } from '#shared/lib/texts';

/** A text, or a number written as one, up to a length; "" for everything else. */
export function textWithin(value: unknown, max: number): string {
  const text = typeof value === 'number' && Number.isFinite(value) ? String(value) : value;
  return typeof text === 'string' ? cutText(text, max) : '';
}

export function recordFrom(value: unknown): UnknownRecord {
  return isRecord(value) ? value : {};
}

/** The first records of a list, as many as count. Whatever else stands in the list takes no place. */
export function recordsWithin(value: unknown, max: number): UnknownRecord[] {
  const records: UnknownRecord[] = [];
  for (const entry of Array.isArray(value) ? value : []) {
    if (records.length === max) break;
    if (isRecord(entry)) records.push(entry);
  }
  return records;
}
