import { DAY_MS, type Day, dayOf, epochMsOrNull, isIsoDate } from '#shared/lib/dates';
import { twoDigits } from '#shared/lib/numbers';
import { type TimeZone, wallMs, zonedParts } from './zones';

/** What calendar and clock show in a zone, as forms hold it: "2027-03-14" and "19:05". */
export interface ZonedWall {
  date: Day;
  time: string;
}

const WALL_TIME = /^(\d{4}-\d{2}-\d{2})(?:[T ]((?:[01]\d|2[0-3]):[0-5]\d))?$/;

function wallMsAt(instant: number, zone: TimeZone): number {
  return wallMs(zonedParts(instant, zone));
}

/**
 * The instant at which the clock of the zone shows a time ("2027-03-14T19:05", or a date alone for its midnight), as
 * ISO text; null for what is no time. One that comes twice, as clocks go back, is taken the first time. One that clocks
 * going forward leave out is read as if they had gone forward already.
 */
export function zonedWallToUtc(wall: unknown, zone: TimeZone): string | null {
  const [, date, time = '00:00'] = (typeof wall === 'string' && WALL_TIME.exec(wall.trim())) || [];
  if (!isIsoDate(date)) return null;

  const shown = Date.parse(`${date}T${time}Z`);
  const offsetAt = (instant: number) => wallMsAt(instant, zone) - instant;
  // No zone changes its clocks twice within two days, so these are all the offsets that the time can have.
  const candidates = [shown - offsetAt(shown - DAY_MS), shown - offsetAt(shown + DAY_MS)];
  const exact = candidates.filter((instant) => wallMsAt(instant, zone) === shown);
  return new Date(Math.min(...(exact.length > 0 ? exact : candidates))).toISOString();
}

/** The day that it is in a zone. */
export function dayIn(zone: TimeZone, instant: Date | number): Day {
  const { year, month, day } = zonedParts(instant, zone);
  return dayOf(year, month, day);
}

/** What a field for a date and a time holds of an instant: "2027-03-14T18:30", or "" for none. */
export function dateTimeField(instant: unknown, zone: TimeZone): string {
  const wall = utcToZonedWall(instant, zone);
  return wall ? `${wall.date}T${wall.time}` : '';
}

/** The instant that was entered in such a field, as ISO text: "" for nothing, null for what is no time. */
export function enteredDateTime(entered: string, zone: TimeZone): string | null {
  return entered.trim() === '' ? '' : zonedWallToUtc(entered, zone);
}

/** What the clock of the zone shows at an instant (ISO text or a date); null for what is no instant. */
export function utcToZonedWall(instant: unknown, zone: TimeZone): ZonedWall | null {
  const time = typeof instant === 'number' ? null : epochMsOrNull(instant);
  if (time === null) return null;
  const { year, month, day, hour, minute } = zonedParts(time, zone);
  return {
    date: dayOf(year, month, day),
    time: `${twoDigits(hour)}:${twoDigits(minute)}`,
  };
}
