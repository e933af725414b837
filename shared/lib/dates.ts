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

/** A day of the calendar (YYYY-MM-DD), such as a birthday or a release, which is no moment and has no zone. */
export type Day = `${number}-${number}-${number}`;

export function isIsoDate(value: unknown): value is Day {
  if (typeof value !== 'string' || !ISO_DATE.test(value)) return false;
  const day = new Date(`${value}T00:00:00Z`);
  // A day past the end of its month would otherwise be read as one of the next month.
  return !Number.isNaN(day.getTime()) && day.toISOString().startsWith(value);
}

/** The month counts from 1. */
export function dayOf(year: number, month: number, day: number): Day {
  return `${String(year).padStart(4, '0')}-${twoDigits(month)}-${twoDigits(day)}` as Day;
}

/** The day here. */
export function dateKey(date: Date): Day {
  return dayOf(date.getFullYear(), date.getMonth() + 1, date.getDate());
}

/** The day that it is here. */
export function today(): Day {
  return dateKey(new Date(serviceNow()));
}

/** The day so many days after another, or before it. */
export function daysLater(day: Day, days: number): Day {
  const date = new Date(Date.parse(day) + days * DAY_MS);
  return dayOf(date.getUTCFullYear(), date.getUTCMonth() + 1, date.getUTCDate());
}

/** A weekday (0 is Sunday) or a month (0 is January) as lists and calendars have it: "Mon", "Sep". */
export function shortName(names: readonly string[], index: number): string {
  return names[index]?.slice(0, 3) ?? '';
}

/** Nothing is planned or told of for other years, and whoever went there day by day wouldn't come to an end. */
const EARLIEST_MS = Date.UTC(1900);
const LATEST_MS = Date.UTC(2200);

/** Milliseconds since the epoch of a date or of anything that reads as one, from 1900 to 2199; null for the rest. */
export function epochMsOrNull(value: unknown): number | null {
  const readable = value instanceof Date || typeof value === 'string' || typeof value === 'number';
  const time = readable ? new Date(value).getTime() : Number.NaN;
  return time >= EARLIEST_MS && time < LATEST_MS ? time : null;
}

/** As `epochMsOrNull`, with 0 for what is no time. */
export function toEpochMs(value: unknown): number {
  return epochMsOrNull(value) ?? 0;
}

/**
 * A date that has, by the clock here, the day and the hour of an instant. A day of the calendar has no zone: it stays
 * the same day wherever one is. Null for what is neither.
 */
export function dateHere(value: unknown): Date | null {
  const time = epochMsOrNull(isIsoDate(value) ? `${value}T00:00` : value);
  return time === null ? null : new Date(time);
}

/** The day here, as in "March 5, 2026" or "Mar 5, 2026"; null for what is no time. */
export function localDayText(value: unknown, month: 'long' | 'short'): string | null {
  const date = typeof value === 'string' ? dateHere(value) : null;
  if (!date) return null;
  // Lists have hundreds of these, and `toLocaleDateString` takes longer than all else in a row.
  const monthName = month === 'long' ? MONTH_NAMES[date.getMonth()] : shortName(MONTH_NAMES, date.getMonth());
  return `${monthName} ${date.getDate()}, ${date.getFullYear()}`;
}

/** The day here as the leaf of a calendar has it: "Mar" and "5"; null for what is no time. */
export function localDayLeaf(value: unknown): { month: string; day: string } | null {
  const date = dateHere(value);
  return date && { month: shortName(MONTH_NAMES, date.getMonth()), day: String(date.getDate()) };
}

/** What a countdown shows while so much is left: a second that has begun counts as whole, and it ends at 0. */
export function secondsLeft(ms: number): number {
  return Math.max(0, Math.ceil(ms / SECOND_MS));
}

/** How long ago something was that is so old. */
export function agoText(ageMs: number): string {
  if (ageMs < MINUTE_MS) return 'just now';
  if (ageMs < HOUR_MS) return `${Math.floor(ageMs / MINUTE_MS)}m ago`;
  return ageMs < DAY_MS ? `${Math.floor(ageMs / HOUR_MS)}h ago` : `${Math.floor(ageMs / DAY_MS)}d ago`;
}

/** How long ago an instant was; its day by UTC once that is a week, the same for everybody. */
export function relativeTime(instant: string, now = new Date(serviceNow())): string {
  const then = epochMsOrNull(instant);
  if (then === null) return '';
  const age = now.getTime() - then;
  if (age < 7 * DAY_MS) return agoText(age);
  const day = new Date(then);
  return `${shortName(MONTH_NAMES, day.getUTCMonth())} ${day.getUTCDate()}`;
}

/** How long ago an instant was, in as little room as possible: "5m". */
export function formatRelativeShort(instant: string | number): string {
  const then = epochMsOrNull(instant);
  return then === null ? '' : agoText(serviceNow() - then).replace(' ago', '');
}

/** A moment as the player's system writes it; "" for what is none. */
export function localDateTimeText(instant: unknown): string {
  const time = epochMsOrNull(instant);
  return time === null ? '' : new Date(time).toLocaleString();
}

/** The same for the time of day alone, beside what was said just now. */
export function localTimeText(instant: string | number): string {
  return new Date(instant).toLocaleTimeString([], { hour: '2-digit', minute: '2-digit' });
}
