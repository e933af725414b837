import { isRecord, type UnknownRecord } from '#shared/lib/records';
import { cutText } from '#shared/lib/texts';

/** A text, or a number as text, cut to `max` characters; "" for everything else. */
export function textWithin(value: unknown, max: number): string {
  const text = typeof value === 'number' && Number.isFinite(value) ? String(value) : value;
  return typeof text === 'string' ? cutText(text, max) : '';
}

export function recordFrom(value: unknown): UnknownRecord {
  return isRecord(value) ? value : {};
}

/** The first `max` records of a list. Other entries are skipped and don't count. */
export function recordsWithin(value: unknown, max: number): UnknownRecord[] {
  const records: UnknownRecord[] = [];
  for (const entry of Array.isArray(value) ? value : []) {
    if (records.length === max) break;
    if (isRecord(entry)) records.push(entry);
  }
  return records;
}
