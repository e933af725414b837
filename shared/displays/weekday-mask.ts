import { shortName, WEEKDAY_NAMES } from '#shared/lib/dates';

/** A set of weekdays as bits: 1 for Sunday to 64 for Saturday. */

export const EVERY_DAY = 127;

/** The order in which weekdays are shown. 0 is Sunday. */
export const WEEKDAYS_IN_ORDER = [1, 2, 3, 4, 5, 6, 0] as const;

export function hasWeekday(mask: number, weekday: number): boolean {
  return (mask & (1 << weekday)) !== 0;
}

export function toggleWeekday(mask: number, weekday: number): number {
  return mask ^ (1 << weekday);
}

/** For example "Mon Wed Fri". */
export function slotDaysLabel(mask: number): string {
  if (mask === EVERY_DAY) return 'Every day';
  return WEEKDAYS_IN_ORDER.filter((weekday) => hasWeekday(mask, weekday))
    .map((weekday) => shortName(WEEKDAY_NAMES, weekday))
    .join(' ');
}
