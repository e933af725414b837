import { serviceNow } from './now';
import { twoDigits } from './numbers';

export const SECOND_MS = 1000;
export const MINUTE_MS = 60 * SECOND_MS;
export const HOUR_MS = 60 * MINUTE_MS;
export const DAY_MS = 24 * HOUR_MS;

export const WEEKDAY_NAMES = [
  'Sunday',
  'Monday',
  'Tuesday',
  'Wednesday',
  'Thursday',
  'Friday',
  'Saturday',
] as const;

export const MONTH_NAMES = [
  'January',
  'February',
  'March',
  'April',
  'May',
  'June',
  'July',
  'August',
  'September',
  'October',
  'November',
  'December',
] as const;

const ISO_DATE = /^\d{4}-\d{2}-\d{2}$/;

/** A calendar day (YYYY-MM-DD) such as a birthday: it has no time and no time zone. */
export type Day = `${number}-${number}-${number}`;

export function isIsoDate(value: unknown): value is Day {
  if (typeof value !== 'string' || !ISO_DATE.test(value)) return false;
  const day = new Date(`${value}T00:00:00Z`);
  // `Date` reads "2026-02-30" as March 2, so check that the day survives the conversion.
  return !Number.isNaN(day.getTime()) && day.toISOString().startsWith(value);
}

/** `month` is 1 to 12. */
export function dayOf(year: number, month: number, day: number): Day {
  return `${String(year).padStart(4, '0')}-${twoDigits(month)}-${twoDigits(day)}` as Day;
}

/** The local calendar day of a date. */
export function dateKey(date: Date): Day {
  return dayOf(date.getFullYear(), date.getMonth() + 1, date.getDate());
}

/** Today's local calendar day, by the service's clock. */
export function today(): Day {
  return dateKey(new Date(serviceNow()));
}

/** The day `days` after `day`, or before it if `days` is negative. */
export function daysLater(day: Day, days: number): Day {
  const date = new Date(Date.parse(day) + days * DAY_MS);
  return dayOf(date.getUTCFullYear(), date.getUTCMonth() + 1, date.getUTCDate());
}

/** The three-letter name of a weekday (0 is Sunday) or month (0 is January): "Mon", "Sep". */
export function shortName(names: readonly string[], index: number): string {
  return names[index]?.slice(0, 3) ?? '';
}

/** Dates outside these years are treated as invalid: code that steps through them day by day would never end. */
const EARLIEST_MS = Date.UTC(1900);
const LATEST_MS = Date.UTC(2200);

/**
 * Milliseconds since the epoch of a date, an ISO text or a number, for the years 1900 to 2199; null for anything else.
 */
export function epochMsOrNull(value: unknown): number | null {
  const readable = value instanceof Date || typeof value === 'string' || typeof value === 'number';
  const time = readable ? new Date(value).getTime() : Number.NaN;
  return time >= EARLIEST_MS && time < LATEST_MS ? time : null;
}

/** Like `epochMsOrNull`, but 0 for anything that isn't a date. */
export function toEpochMs(value: unknown): number {
  return epochMsOrNull(value) ?? 0;
}

/**
 * A local `Date` for an instant, or local midnight for a calendar day, so that the day is the same in every time zone.
 * Null for anything else.
 */
export function dateHere(value: unknown): Date | null {
  const time = epochMsOrNull(isIsoDate(value) ? `${value}T00:00` : value);
  return time === null ? null : new Date(time);
}

/** The local day as "March 5, 2026" or "Mar 5, 2026"; null for anything that isn't a date. */
export function localDayText(value: unknown, month: 'long' | 'short'): string | null {
  const date = typeof value === 'string' ? dateHere(value) : null;
  if (!date) return null;
  // Written by hand because long lists call this for each row, and `toLocaleDateString` is slow.
  const monthName = month === 'long' ? MONTH_NAMES[date.getMonth()] : shortName(MONTH_NAMES, date.getMonth());
  return `${monthName} ${date.getDate()}, ${date.getFullYear()}`;
}

/** The month and day for a calendar leaf, "Mar" and "5"; null for anything that isn't a date. */
export function localDayLeaf(value: unknown): { month: string; day: string } | null {
  const date = dateHere(value);
  return date && { month: shortName(MONTH_NAMES, date.getMonth()), day: String(date.getDate()) };
}

/** The number a countdown shows for the remaining time: started seconds count, and it never goes below 0. */
export function secondsLeft(ms: number): number {
  return Math.max(0, Math.ceil(ms / SECOND_MS));
}

/** Formats an age: "just now", "5m ago". */
export function agoText(ageMs: number): string {
  if (ageMs < MINUTE_MS) return 'just now';
  if (ageMs < HOUR_MS) return `${Math.floor(ageMs / MINUTE_MS)}m ago`;
  return ageMs < DAY_MS ? `${Math.floor(ageMs / HOUR_MS)}h ago` : `${Math.floor(ageMs / DAY_MS)}d ago`;
}

/** How long ago an instant was. After a week it is the UTC date, so that everybody sees the same day. */
export function relativeTime(instant: string, now = new Date(serviceNow())): string {
  const then = epochMsOrNull(instant);
  if (then === null) return '';
  const age = now.getTime() - then;
  if (age < 7 * DAY_MS) return agoText(age);
  const day = new Date(then);
  return `${shortName(MONTH_NAMES, day.getUTCMonth())} ${day.getUTCDate()}`;
}

/** How long ago an instant was, in short form: "5m". */
export function formatRelativeShort(instant: string | number): string {
  const then = epochMsOrNull(instant);
  return then === null ? '' : agoText(serviceNow() - then).replace(' ago', '');
}

/** An instant in the system's own date and time format; "" if it isn't one. */
export function localDateTimeText(instant: unknown): string {
  const time = epochMsOrNull(instant);
  return time === null ? '' : new Date(time).toLocaleString();
}

/** The time of day alone, in the system's own format. */
export function localTimeText(instant: string | number): string {
  return new Date(instant).toLocaleTimeString([], { hour: '2-digit', minute: '2-digit' });
}
