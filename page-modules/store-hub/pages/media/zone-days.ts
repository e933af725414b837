import { library } from '#modules/kit/frame/libraries';
import { fmtDay } from '#modules/store-hub/kit/texts';
import type { ShopRecord } from '#shared/api/shops';
import { type Day, daysLater, isIsoDate, SECOND_MS } from '#shared/lib/dates';
import { utcToZonedWall, zonedWallToUtc } from '#shared/times/wall-times';
import { DEFAULT_SHOP_TIMEZONE, isValidTimeZone, type TimeZone } from '#shared/times/zones';

/** The time zone for start and end dates of media. A host can set another default. */
export function mediaZone({ timezone }: ShopRecord): TimeZone {
  return [timezone, library('screens').DEFAULT_SHOP_TIMEZONE].find(isValidTimeZone) ?? DEFAULT_SHOP_TIMEZONE;
}

/** Days are strings such as "2027-03-14", in the time zone of the shop. */

/** The day of an instant, or "". */
export function zoneDateOf(instant: string | null, zone: TimeZone): Day | '' {
  return (instant && utcToZonedWall(instant, zone)?.date) || '';
}

function firstInstant(day: string, zone: TimeZone): string | null {
  const midnight = zonedWallToUtc(day, zone);
  // If clocks go forward at midnight, the day begins at 1:00.
  return zoneDateOf(midnight, zone) === day ? midnight : zonedWallToUtc(`${day}T01:00`, zone);
}

/** The first instant or the last second of a day; null if `day` is invalid. */
export function zoneDateToInstant(day: string, edge: 'start' | 'end', zone: TimeZone): string | null {
  if (!isIsoDate(day)) return null;
  if (edge === 'start') return firstInstant(day, zone);
  const next = firstInstant(daysLater(day, 1), zone);
  return next && new Date(Date.parse(next) - SECOND_MS).toISOString();
}

/** "Tue, Mar 11" */
export function zoneDayLabel(instant: string | null, zone: TimeZone): string {
  const day = zoneDateOf(instant, zone);
  return day && fmtDay(day, zone);
}
