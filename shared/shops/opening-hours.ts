import { clockMinutes } from '#shared/lib/clock-times';
import { shortName, WEEKDAY_NAMES } from '#shared/lib/dates';
import { isOneOf, isRecord } from '#shared/lib/records';
import { compareCodeUnits, sortedBy } from '#shared/lib/sorting';

export const WEEKDAY_KEYS = ['sun', 'mon', 'tue', 'wed', 'thu', 'fri', 'sat'] as const;
export type WeekdayKey = (typeof WEEKDAY_KEYS)[number];

/** The full name of "mon" is "Monday". */
export function weekdayName(day: WeekdayKey): string {
  return WEEKDAY_NAMES[WEEKDAY_KEYS.indexOf(day)] ?? day;
}

/** Times like "09:00". If `close` is before `open`, it is on the next day. "00:00" to "23:59" means all day. */
export interface OpeningInterval {
  open: string;
  close: string;
}

/** In the shop's time zone, sorted by opening time. Days without intervals are closed. */
export type WeeklyHours = Partial<Record<WeekdayKey, OpeningInterval[]>>;

export interface HoursRow {
  label: string;
  intervals: OpeningInterval[];
}

function entriesOn(hours: unknown, day: WeekdayKey): unknown[] {
  const entries = isRecord(hours) ? hours[day] : null;
  return Array.isArray(entries) ? entries : [];
}

function isInterval(entry: unknown): entry is OpeningInterval {
  return isRecord(entry) && typeof entry.open === 'string' && typeof entry.close === 'string';
}

export function intervalsOn(hours: unknown, day: WeekdayKey): OpeningInterval[] {
  return entriesOn(hours, day).filter(isInterval);
}

/** Whether any day has an entry, valid or not. */
export function hasAnyHours(hours: unknown): boolean {
  return WEEKDAY_KEYS.some((day) => entriesOn(hours, day).length > 0);
}

/** The error in a single entry, or null. */
function entryFault(entry: unknown): string | null {
  if (!isRecord(entry)) return ' contains a non-interval';
  if (!isInterval(entry)) return ' interval needs string open/close';
  if (clockMinutes(entry.open) === null || clockMinutes(entry.close) === null) {
    return ' has a malformed HH:MM time';
  }
  return entry.open === entry.close ? ': open and close are equal; use 00:00-23:59 for all day' : null;
}

/** The error in the combination of a day's intervals, or null. */
function orderFault(intervals: readonly OpeningInterval[]): string | null {
  for (const [index, { open, close }] of intervals.entries()) {
    if (close < open && index < intervals.length - 1) return ': an overnight interval must be last';
    const previous = intervals[index - 1];
    if (previous && previous.close > open) return ': intervals overlap';
  }
  return null;
}

/** Returns the hours with sorted intervals, or the first error. */
export function validateShopHours(
  hours: unknown,
): { ok: true; value: WeeklyHours } | { ok: false; error: string } {
  if (hours === null || hours === undefined) return { ok: true, value: {} };
  if (!isRecord(hours)) return { ok: false, error: 'hours must be an object keyed by day' };

  const value: WeeklyHours = {};
  for (const [day, entries] of Object.entries(hours)) {
    if (!isOneOf(WEEKDAY_KEYS, day)) return { ok: false, error: `unknown day key "${day}"` };
    if (!Array.isArray(entries)) return { ok: false, error: `hours.${day} must be an array of intervals` };
    const intervals = sortedBy(intervalsOn(hours, day), (a, b) => compareCodeUnits(a.open, b.open));
    const fault = entries.map(entryFault).find((text) => text !== null) ?? orderFault(intervals);
    if (fault) return { ok: false, error: `hours.${day}${fault}` };
    value[day] = intervals.map(({ open, close }) => ({ open, close }));
  }
  return { ok: true, value };
}

function isSameDay(a: readonly OpeningInterval[], b: readonly OpeningInterval[]): boolean {
  return (
    a.length === b.length &&
    a.every(({ open, close }, index) => open === b[index]?.open && close === b[index]?.close)
  );
}

/** The week from Sunday to Saturday. Consecutive days with the same hours share a row ("Mon – Fri"). */
export function groupedHoursRows(hours: unknown): HoursRow[] {
  const rows: { first: string; last: string; intervals: OpeningInterval[] }[] = [];
  for (const [weekday, day] of WEEKDAY_KEYS.entries()) {
    const name = shortName(WEEKDAY_NAMES, weekday);
    const intervals = intervalsOn(hours, day);
    const row = rows.at(-1);
    if (row && isSameDay(row.intervals, intervals)) row.last = name;
    else rows.push({ first: name, last: name, intervals });
  }
  return rows.map(({ first, last, intervals }) => ({
    label: first === last ? first : `${first} – ${last}`,
    intervals,
  }));
}
