import { DAY_MS, type Day, dayOf, epochMsOrNull, isIsoDate } from '#shared/lib/dates';
import { twoDigits } from '#shared/lib/numbers';
import { type TimeZone, wallMs, zonedParts } from './zones';

/** Local date and time in a time zone, as form fields use them: "2027-03-14" and "19:05". */
export interface ZonedWall {
  date: Day;
  time: string;
}

const WALL_TIME = /^(\d{4}-\d{2}-\d{2})(?:[T ]((?:[01]\d|2[0-3]):[0-5]\d))?$/;

function wallMsAt(instant: number, zone: TimeZone): number {
  return wallMs(zonedParts(instant, zone));
}

/**
 * Converts local time ("2027-03-14T19:05", or a date for its midnight) to an ISO time in UTC. Returns null for invalid
 * input. A time that occurs twice when clocks go back is taken as the first one. A time that is skipped when clocks go
 * forward is converted with the offset after the change.
 */
export function zonedWallToUtc(wall: unknown, zone: TimeZone): string | null {
  const [, date, time = '00:00'] = (typeof wall === 'string' && WALL_TIME.exec(wall.trim())) || [];
  if (!isIsoDate(date)) return null;

  const shown = Date.parse(`${date}T${time}Z`);
  const offsetAt = (instant: number) => wallMsAt(instant, zone) - instant;
  // No zone changes its offset twice within two days, so the right one is that of the day before or after.
  const candidates = [shown - offsetAt(shown - DAY_MS), shown - offsetAt(shown + DAY_MS)];
  const exact = candidates.filter((instant) => wallMsAt(instant, zone) === shown);
  return new Date(Math.min(...(exact.length > 0 ? exact : candidates))).toISOString();
}

/** The date in a time zone. */
export function dayIn(zone: TimeZone, instant: Date | number): Day {
  const { year, month, day } = zonedParts(instant, zone);
  return dayOf(year, month, day);
}

/** The value of a `datetime-local` input: "2027-03-14T18:30", or "" for an invalid time. */
export function dateTimeField(instant: unknown, zone: TimeZone): string {
  const wall = utcToZonedWall(instant, zone);
  return wall ? `${wall.date}T${wall.time}` : '';
}

/**
 * Converts the value of a `datetime-local` input to an ISO time in UTC. Returns "" for an empty field and null for
 * invalid input.
 */
export function enteredDateTime(entered: string, zone: TimeZone): string | null {
  return entered.trim() === '' ? '' : zonedWallToUtc(entered, zone);
}

/** Converts an instant (ISO text or a date) to local time. Returns null for invalid input. */
export function utcToZonedWall(instant: unknown, zone: TimeZone): ZonedWall | null {
  const time = typeof instant === 'number' ? null : epochMsOrNull(instant);
  if (time === null) return null;
  const { year, month, day, hour, minute } = zonedParts(time, zone);
  return {
    date: dayOf(year, month, day),
    time: `${twoDigits(hour)}:${twoDigits(minute)}`,
  };
}
