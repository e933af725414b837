/*
 * Checks the month calendar: complete weeks, the months that can be reached, the period and pages
 * to load, and the grouping of events by local date.
 */
import { expect, test } from 'vitest';
import {
  calendarFetchWindow,
  calendarMonthShift,
  canGoBackMonth,
  canGoForwardMonth,
  clampMonthOffset,
  dayRelation,
  eventsByLocalDate,
  eventsCapped,
  hasMoreEventPages,
  longDateLabel,
  monthGrid,
  monthTitle,
  parseDateKey,
} from './calendar';

// February 2026 starts on a Sunday and has 28 days, so it fills exactly 4 weeks. August starts on
// a Saturday: the 6 days before it and its 31 days make 37, which takes 6 weeks.
test.each([
  ['February 2026', { year: 2026, month: 1 }, 4, '2026-02-01', '2026-02-28'],
  ['August 2026', { year: 2026, month: 7 }, 6, '2026-07-26', '2026-09-05'],
  ['December 2026', { year: 2026, month: 11 }, 5, '2026-11-29', '2027-01-02'],
])('the weeks of %s are complete', (title, month, weeks, first, last) => {
  const grid = monthGrid(month);
  const days = grid.flat();
  expect(monthTitle(month)).toBe(title);
  expect(grid).toHaveLength(weeks);
  expect([days[0]?.key, days.at(-1)?.key]).toEqual([first, last]);
  expect(days.filter(({ inMonth }) => inMonth).map(({ day }) => day)).toEqual(
    Array.from({ length: new Date(month.year, month.month + 1, 0).getDate() }, (_, index) => index + 1),
  );
});

test('the calendar goes from the current month to three months later', () => {
  // Fractions are cut off, and whatever isn't a finite number counts as 0, the current month.
  expect([7, 1.9, -2, Number.NaN, 'x'].map(clampMonthOffset)).toEqual([3, 1, 0, 0, 0]);
  expect([0, 3].map(canGoBackMonth)).toEqual([false, true]);
  expect([0, 3].map(canGoForwardMonth)).toEqual([true, false]);
  // The shift counts from the first of the month. From November 30 itself, three months later
  // would be February 30, which JavaScript turns into a day in March.
  expect(calendarMonthShift(new Date(2026, 10, 30), 3)).toEqual({ year: 2027, month: 1 });
});

test('the period to load includes other time zones, but not the past', () => {
  const march = { year: 2026, month: 2 };
  const hours = (count: number) => count * 3_600_000;
  const first = new Date(2026, 2, 1).getTime();
  // In January all of March is still ahead, so the period is the month with 26 hours added on both
  // sides.
  expect(calendarFetchWindow(march, new Date(2026, 0, 1))).toEqual({
    from: new Date(first - hours(26)),
    to: new Date(new Date(2026, 2, 31, 23, 59, 59, 999).getTime() + hours(26)),
  });
  const now = new Date(2026, 2, 9);
  // On March 9 the padded start is already past, so the period begins now.
  expect(calendarFetchWindow(march, now).from).toEqual(now);
});

test('at most five pages of a month are loaded', () => {
  expect(hasMoreEventPages(60, 61, 1)).toBe(true);
  expect(hasMoreEventPages(60, 60, 1)).toBe(false);
  // One event is still missing, but five pages of 60 have been loaded, so it stops there.
  expect(hasMoreEventPages(300, 301, 5)).toBe(false);
  expect([300, 301].map(eventsCapped)).toEqual([false, true]);
});

test('events are grouped by their start date in their own time zone', () => {
  // This is 14:00 on March 2 in Tokyo, but 23:00 on March 1 in Chicago.
  const startDate = '2026-03-02T05:00:00Z';
  // The event's own time zone has to win over that of its shop.
  const tokyo = { startDate, timeZone: 'Asia/Tokyo', shop: { timeZone: 'America/Chicago' } };
  const chicago = { startDate, timeZone: null, shop: { timeZone: 'America/Chicago' } };
  const unknown = { startDate, shop: {} };
  // The event that starts 'soon' is in no group, and the one without a time zone lands on the same
  // day as Chicago. The groups are in the order of their first events.
  expect([...eventsByLocalDate([tokyo, chicago, { startDate: 'soon' }, unknown])]).toEqual([
    ['2026-03-02', [tokyo]],
    ['2026-03-01', [chicago, unknown]],
  ]);
});

test('parseDateKey reverses dateKey', () => {
  expect(parseDateKey('2026-01-05')).toEqual(new Date(2026, 0, 5));
  expect(parseDateKey('2026')).toEqual(new Date(2026, 0, 1));
  expect(longDateLabel('2026-01-05')).toBe('Monday, January 5');
  // Comparing the keys as texts gives the order of the dates, because year, month and day have
  // fixed widths.
  expect(['2026-01-05', '2025-12-31', '2026-01-06'].map((day) => dayRelation(day, '2026-01-05'))).toEqual([
    'today',
    'past',
    'future',
  ]);
});
