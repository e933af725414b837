import { minuteText } from '#shared/lib/clock-times';
import { DAY_MS, epochMsOrNull, MONTH_NAMES, shortName, WEEKDAY_NAMES } from '#shared/lib/dates';
import { type TimeZone, wallMs, type ZonedParts, zonedParts } from '#shared/times/zones';

/**
 * "short" is the start for lists ("Mon, Jan 5 · 7:00 PM"), "time" only the time of day, "long" the complete period, and
 * "block" the parts of a calendar tile.
 */
export type EventWhenMode = 'short' | 'time' | 'long';

export interface EventDayBlock {
  month: string;
  day: string;
  weekday: string;
}

function timeOf({ hour, minute }: ZonedParts): string {
  return minuteText(hour * 60 + minute);
}

function monthAndDay({ month, day }: ZonedParts): string {
  return `${shortName(MONTH_NAMES, month - 1)} ${day}`;
}

function fullDay(wall: ZonedParts): string {
  return `${WEEKDAY_NAMES[wall.weekday]}, ${monthAndDay(wall)}`;
}

function midnight(wall: ZonedParts): number {
  return wallMs({ ...wall, hour: 0, minute: 0, second: 0 });
}

function timeRange(start: ZonedParts, end: ZonedParts): string {
  const sameHalfOfDay = start.hour < 12 === end.hour < 12;
  return `${sameHalfOfDay ? timeOf(start).slice(0, -3) : timeOf(start)}–${timeOf(end)}`;
}

/** Formats the date and time of an event in a time zone. Returns "" (or null for "block") if the start is invalid. */
export function formatEventWhen(
  start: unknown,
  end: unknown,
  zone: TimeZone,
  mode: 'block',
): EventDayBlock | null;
export function formatEventWhen(start: unknown, end: unknown, zone: TimeZone, mode?: EventWhenMode): string;
export function formatEventWhen(
  start: unknown,
  end: unknown,
  zone: TimeZone,
  mode: EventWhenMode | 'block' = 'long',
): EventDayBlock | string | null {
  const startMs = epochMsOrNull(start);
  if (startMs === null) return mode === 'block' ? null : '';

  const from = zonedParts(startMs, zone);
  if (mode === 'block') {
    return {
      month: shortName(MONTH_NAMES, from.month - 1).toUpperCase(),
      day: String(from.day),
      weekday: shortName(WEEKDAY_NAMES, from.weekday).toUpperCase(),
    };
  }
  if (mode === 'short') {
    return `${shortName(WEEKDAY_NAMES, from.weekday)}, ${monthAndDay(from)} · ${timeOf(from)}`;
  }

  const endMs = epochMsOrNull(end) ?? startMs;
  const to = endMs > startMs ? zonedParts(endMs, zone) : null;
  const days = to ? (midnight(to) - midnight(from)) / DAY_MS : 0;
  // An event that ends after midnight, but within 24 hours, counts as one day.
  const isMultiDay = days > 1 || (days === 1 && endMs - startMs >= DAY_MS);
  const times = to && !isMultiDay ? timeRange(from, to) : timeOf(from);
  if (mode === 'time') return times;
  return to && isMultiDay
    ? `${fullDay(from)}, ${times} – ${fullDay(to)}, ${timeOf(to)}`
    : `${fullDay(from)} · ${times}`;
}
