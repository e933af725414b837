import { type Day, dateKey, HOUR_MS, MONTH_NAMES, WEEKDAY_NAMES } from '#shared/lib/dates';
import { groupBy } from '#shared/lib/lists';
import { clamp, finiteOrNull } from '#shared/lib/numbers';
import { utcToZonedWall } from '#shared/times/wall-times';
import { eventTimeZone } from '#shared/times/zones';

/** The number of months that the calendar can go ahead. */
export const CALENDAR_MONTHS_AHEAD = 3;

export const EVENTS_PAGE_SIZE = 60;
export const EVENTS_MAX_PAGES = 5;
const EVENTS_MAX = EVENTS_PAGE_SIZE * EVENTS_MAX_PAGES;
export const EVENTS_CAPPED_TEXT = `Showing the first ${EVENTS_MAX} events this month.`;

/** The number of events listed in a day's cell. The others are only counted. */
export const CALENDAR_DAY_CHIPS = 2;

/**
 * More than the largest difference between two time zones. It ensures that events are loaded whose local date is in the
 * month, although it isn't in the viewer's time zone.
 */
export const CALENDAR_FETCH_PAD_MS = 26 * HOUR_MS;

export const CALENDAR_WEEKDAY_HEADERS = WEEKDAY_NAMES.map((name) => name.slice(0, 3));

export const LOCAL_EVENTS_RADIUS_MILES = 50;
export const LOCAL_EVENTS_RADIUS_LABEL = `Within ${LOCAL_EVENTS_RADIUS_MILES} miles of your ZIP`;
export const LOCAL_EVENTS_NO_ORIGIN_TEXT = `Add your ZIP in Settings or use your location to see events within ${LOCAL_EVENTS_RADIUS_MILES} miles.`;

export interface MonthReference {
  year: number;
  /** 0 is January. */
  month: number;
}

export interface CalendarDay {
  key: Day;
  day: number;
  inMonth: boolean;
}

/** The fields of an event that the calendar needs. */
interface DatedEvent {
  startDate?: unknown;
  timeZone?: string | null;
  shop?: { timeZone?: string | null } | null;
}

/** Parses a `dateKey`. Missing parts default to 1. */
export function parseDateKey(key: string): Date {
  const [year, month, day] = key.split('-').map(Number);
  return new Date(year || 1970, (month || 1) - 1, day || 1);
}

/** The weeks of a month, Sunday first, including days of the adjacent months. */
export function monthGrid({ year, month }: MonthReference): CalendarDay[][] {
  const before = new Date(year, month, 1).getDay();
  const weeks = Math.ceil((before + new Date(year, month + 1, 0).getDate()) / 7);
  return Array.from({ length: weeks }, (_, week) =>
    WEEKDAY_NAMES.map((_, weekday) => {
      const date = new Date(year, month, week * 7 + weekday + 1 - before);
      return { key: dateKey(date), day: date.getDate(), inMonth: date.getMonth() === month };
    }),
  );
}

export function clampMonthOffset(offset: unknown): number {
  return clamp(Math.trunc(finiteOrNull(offset) ?? 0), 0, CALENDAR_MONTHS_AHEAD);
}

export function calendarMonthShift(date: Date, offset: unknown): MonthReference {
  const shifted = new Date(date.getFullYear(), date.getMonth() + clampMonthOffset(offset), 1);
  return { year: shifted.getFullYear(), month: shifted.getMonth() };
}

export function canGoBackMonth(offset: unknown): boolean {
  return clampMonthOffset(offset) > 0;
}

export function canGoForwardMonth(offset: unknown): boolean {
  return clampMonthOffset(offset) < CALENDAR_MONTHS_AHEAD;
}

export function monthTitle({ year, month }: MonthReference): string {
  return `${MONTH_NAMES[month]} ${year}`;
}

/** The period to load for a month. Past events aren't shown, so it starts now at the earliest. */
export function calendarFetchWindow({ year, month }: MonthReference, now: Date): { from: Date; to: Date } {
  const first = new Date(year, month, 1).getTime();
  const last = new Date(year, month + 1, 0, 23, 59, 59, 999).getTime();
  return {
    from: new Date(Math.max(first - CALENDAR_FETCH_PAD_MS, now.getTime())),
    to: new Date(last + CALENDAR_FETCH_PAD_MS),
  };
}

export function hasMoreEventPages(loaded: number, total: number, pagesFetched: number): boolean {
  return loaded < total && pagesFetched < EVENTS_MAX_PAGES;
}

export function eventsCapped(total: number): boolean {
  return total > EVENTS_MAX;
}

/** The number of events that a day's cell doesn't list. */
export function hiddenChipCount(events: number): number {
  return Math.max(0, events - CALENDAR_DAY_CHIPS);
}

/** Groups events by their start date (`dateKey`) in their own time zone. */
export function eventsByLocalDate<E extends DatedEvent>(
  events: readonly E[] | null | undefined,
): Map<string, E[]> {
  const days = groupBy(
    events ?? [],
    (event) => utcToZonedWall(event.startDate, eventTimeZone(event, event.shop))?.date ?? '',
  );
  days.delete('');
  return days;
}

/** Compares two `dateKey` values. */
export function dayRelation(day: string, today: string): 'past' | 'today' | 'future' {
  if (day === today) return 'today';
  return day < today ? 'past' : 'future';
}

/** "Monday, January 5" */
export function longDateLabel(day: string): string {
  const date = parseDateKey(day);
  return `${WEEKDAY_NAMES[date.getDay()]}, ${MONTH_NAMES[date.getMonth()]} ${date.getDate()}`;
}
