import { formatEventWhen } from '#shared/events/event-when';
import { timeOfDayText } from '#shared/lib/clock-times';
import { type Day, epochMsOrNull, MINUTE_MS, MONTH_NAMES, shortName, WEEKDAY_NAMES } from '#shared/lib/dates';
import { serviceNow } from '#shared/lib/now';
import { isRecord, ownValue } from '#shared/lib/records';
import { writtenText } from '#shared/lib/texts';
import { dayIn } from '#shared/times/wall-times';
import type { TimeZone } from '#shared/times/zones';

/** Texts that pages of the store hub share. Invalid values give "". */

function dateOf(value: unknown): Date | null {
  const time = epochMsOrNull(value);
  return time === null ? null : new Date(time);
}

function dayText(weekday: number, month: number, day: number): string {
  return `${shortName(WEEKDAY_NAMES, weekday)}, ${shortName(MONTH_NAMES, month)} ${day}`;
}

/** "Sat, Mar 6", in the time zone of this device. */
export function fmtDate(value: unknown): string {
  const date = dateOf(value);
  return date ? dayText(date.getDay(), date.getMonth(), date.getDate()) : '';
}

/** "7:05 PM", in the time zone of this device. */
export function fmtTime(value: unknown): string {
  const date = dateOf(value);
  return date ? timeOfDayText(date) : '';
}

/** "Sat, Mar 6", with the year if it isn't the current one in `zone`. */
export function fmtDay(day: Day, zone: TimeZone): string {
  const date = new Date(day);
  const text = dayText(date.getUTCDay(), date.getUTCMonth(), date.getUTCDate());
  const [year] = day.split('-');
  return dayIn(zone, serviceNow()).startsWith(`${year}-`) ? text : `${text}, ${year}`;
}

/** "Sat, Mar 6 7:05 PM" */
export function fmtWhen(instant: string, zone: TimeZone): string {
  const date = dateOf(instant);
  return date ? `${fmtDay(dayIn(zone, date), zone)} ${formatEventWhen(date, null, zone, 'time')}` : '';
}

/** "5 min", "3h" or "2d"; "" for less than half a minute. */
function durationText(ms: number): string {
  const minutes = Math.round(ms / MINUTE_MS);
  if (minutes < 1) return '';
  if (minutes < 60) return `${minutes} min`;
  const hours = Math.round(minutes / 60);
  return hours < 48 ? `${hours}h` : `${Math.round(hours / 24)}d`;
}

export function relTime(value: unknown): string {
  const date = dateOf(value);
  if (!date) return '';
  const age = serviceNow() - date.getTime();
  const duration = durationText(Math.abs(age));
  if (!duration) return 'just now';
  return age >= 0 ? `${duration} ago` : `in ${duration}`;
}

/** Two letters as a placeholder for a missing picture. */
export function initials(name: unknown): string {
  const [first = '', second = ''] = writtenText(name)
    .replace(/[^A-Za-z0-9 ]/g, ' ')
    .split(' ')
    .filter(Boolean);
  return ((first[0] ?? '?') + (second[0] ?? first[1] ?? '')).toUpperCase();
}

const ROLES: Readonly<Record<string, string>> = {
  OWNER: 'Owner',
  MANAGER: 'Manager',
  ASSISTANT: 'Assistant',
};

export function roleLabel(role: unknown): string {
  return ownValue(ROLES, role) ?? 'Staff';
}

export interface ScreenStatus {
  kind: 'off' | 'online' | 'warn';
  text: string;
}

/** Whether a TV is connected, or when it was last seen. */
export function screenStatus(screen: unknown): ScreenStatus {
  const { revokedAt, revoked, online, lastSeenAt } = isRecord(screen) ? screen : {};
  if (revokedAt || revoked === true) return { kind: 'off', text: 'Revoked' };
  if (online === true) return { kind: 'online', text: 'Online' };
  const seen = dateOf(lastSeenAt);
  if (!seen) return { kind: 'warn', text: 'Never connected' };
  const duration = durationText(Math.max(serviceNow() - seen.getTime(), 0));
  return { kind: 'warn', text: duration ? `Seen ${duration} ago` : 'Seen just now' };
}
