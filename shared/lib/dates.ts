export const MINUTE_MS = 60_000;
export const DAY_MS = 24 * 60 * MINUTE_MS;

const ISO_DATE = /^\d{4}-\d{2}-\d{2}$/;

/** Whether the value is text of the form YYYY-MM-DD that names a day of the calendar. */
export function isIsoDate(value: unknown): value is string {
  if (typeof value !== 'string' || !ISO_DATE.test(value)) return false;
  const day = new Date(`${value}T00:00:00Z`);
  // A day past the end of its month would otherwise be read as one of the next month.
  return !Number.isNaN(day.getTime()) && day.toISOString().startsWith(value);
}

/** The day here, as YYYY-MM-DD. */
export function dateKey(date: Date): string {
  const twoDigits = (number: number) => String(number).padStart(2, '0');
  return `${date.getFullYear()}-${twoDigits(date.getMonth() + 1)}-${twoDigits(date.getDate())}`;
}

/** Milliseconds since the epoch of a date or of anything that reads as one; 0 for the rest. */
export function toEpochMs(value: unknown): number {
  const readable = value instanceof Date || typeof value === 'string' || typeof value === 'number';
  const time = readable ? new Date(value).getTime() : Number.NaN;
  return Number.isNaN(time) ? 0 : time;
}

/** The day on which an instant falls here, as in "March 5, 2026" or "Mar 5, 2026"; null for what is no instant. */
export function localDayText(instant: unknown, month: 'long' | 'short'): string | null {
  const date = new Date(typeof instant === 'string' ? instant : Number.NaN);
  return Number.isNaN(date.getTime())
    ? null
    : date.toLocaleDateString('en-US', { month, day: 'numeric', year: 'numeric' });
}

/** How long ago an instant was; the day itself once that is a week. */
export function relativeTime(instant: string, now = new Date()): string {
  const then = new Date(instant);
  if (Number.isNaN(then.getTime())) return '';
  const minutes = Math.floor((now.getTime() - then.getTime()) / MINUTE_MS);
  if (minutes < 1) return 'just now';
  if (minutes < 60) return `${minutes}m ago`;
  const hours = Math.floor(minutes / 60);
  if (hours < 24) return `${hours}h ago`;
  const days = Math.floor(hours / 24);
  if (days < 7) return `${days}d ago`;
  return then.toLocaleDateString('en-US', { month: 'short', day: 'numeric', timeZone: 'UTC' });
}
