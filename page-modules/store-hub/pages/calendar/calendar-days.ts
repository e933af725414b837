import { monthGrid, monthTitle } from '#shared/events/calendar';
import { clockMinutes, minuteText } from '#shared/lib/clock-times';
import { type Day, dayOf, daysLater, MONTH_NAMES, shortName, WEEKDAY_NAMES } from '#shared/lib/dates';
import { serviceNow } from '#shared/lib/now';
import { ordinalText } from '#shared/lib/numbers';
import { dayIn, zonedWallToUtc } from '#shared/times/wall-times';
import type { TimeZone } from '#shared/times/zones';

/** Days are strings such as "2030-08-05", in the time zone of the shop. */

export type CalendarView = 'month' | 'week';

export interface Cell {
  day: Day;
  isOutside: boolean;
}

function partsOf(day: Day): { year: number; month: number; date: number; weekday: number } {
  const [year = 1970, month = 1, date = 1] = day.split('-').map(Number);
  return { year, month: month - 1, date, weekday: new Date(day).getUTCDay() };
}

export function todayIn(zone: TimeZone): Day {
  return dayIn(zone, serviceNow());
}

/** The days shown in the month or week of `day`, in weeks that start on Sunday. */
export function cellsAround(day: Day, view: CalendarView): Cell[] {
  const { year, month, weekday } = partsOf(day);
  if (view === 'month') {
    return monthGrid({ year, month })
      .flat()
      .map(({ key, inMonth }) => ({ day: key, isOutside: !inMonth }));
  }
  return WEEKDAY_NAMES.map((_, index) => ({ day: daysLater(day, index - weekday), isOutside: false }));
}

/** The same day in the next or previous month (or its last day, if the month is shorter), or one week away. */
export function turned(day: Day, view: CalendarView, by: 1 | -1): Day {
  if (view === 'week') return daysLater(day, by * 7);
  const { year, month, date } = partsOf(day);
  const last = new Date(Date.UTC(year, month + by + 1, 0));
  return dayOf(last.getUTCFullYear(), last.getUTCMonth() + 1, Math.min(date, last.getUTCDate()));
}

export function titleOf(day: Day, view: CalendarView): string {
  if (view === 'month') return monthTitle(partsOf(day));
  const [first, last] = [cellsAround(day, view)[0]?.day ?? day, cellsAround(day, view)[6]?.day ?? day];
  const [from, to] = [partsOf(first), partsOf(last)];
  const end = to.month === from.month ? String(to.date) : dateText(last);
  return `${dateText(first)} – ${end}, ${to.year}`;
}

function dateText(day: Day): string {
  const { month, date } = partsOf(day);
  return `${shortName(MONTH_NAMES, month)} ${date}`;
}

export function weekdayOf(day: Day): number {
  return partsOf(day).weekday;
}

/** "Fri, Mar 7" */
export function shortDayLabel(day: Day): string {
  return `${shortName(WEEKDAY_NAMES, weekdayOf(day))}, ${dateText(day)}`;
}

/** "Friday, Mar 7" */
export function longDayLabel(day: Day): string {
  return `${WEEKDAY_NAMES[weekdayOf(day)]}, ${dateText(day)}`;
}

/** "7pm", "7:30pm" */
export function chipTime(time: string): string {
  return minuteText(clockMinutes(time) ?? 0)
    .replace(':00 ', '')
    .replace(' ', '')
    .toLowerCase();
}

/** The n of "nth weekday of the month": 1 to 4, or -1 for a fifth one, which not every month has. */
export function nthOfMonth(day: Day): number {
  const nth = Math.ceil(partsOf(day).date / 7);
  return nth === 5 ? -1 : nth;
}

/** "3rd Friday" */
export function nthWeekdayLabel(day: Day): string {
  const nth = nthOfMonth(day);
  return `${nth === -1 ? 'last' : ordinalText(nth)} ${WEEKDAY_NAMES[weekdayOf(day)]}`;
}

/** Start of the day, in milliseconds since the epoch. */
export function dayStart(day: Day, zone: TimeZone): number {
  return Date.parse(zonedWallToUtc(day, zone) ?? day);
}
