/*
 * Checks the date arithmetic of the calendar with fixed days, without a clock, a zone or a page.
 */
import { expect, test } from 'vitest';
import { cellsAround, chipTime, nthWeekdayLabel, titleOf, turned } from './calendar-days';

// March 2025 starts on a Saturday, so 6 outside days plus 31 need six weeks, while February 2026
// fills four exactly.
test.each([
  ['2025-03-07', 42, '2025-02-23'],
  ['2026-02-01', 28, '2026-02-01'],
] as const)('the month of %s is shown with %i days from %s', (day, count, first) => {
  const cells = cellsAround(day, 'month');
  expect([cells.length, cells[0]?.day]).toEqual([count, first]);
});

// A day past the end of the target month becomes its last day, also across a leap year.
test.each([
  ['2025-01-31', 1, '2025-02-28'],
  ['2024-01-31', 1, '2024-02-29'],
  ['2025-03-31', -1, '2025-02-28'],
  ['2025-12-15', 1, '2026-01-15'],
] as const)('a month from %s (%i) is %s', (day, by, then) => {
  expect(turned(day, 'month', by)).toBe(then);
});

test.each([
  ['2025-03-31', 'Mar 30 – Apr 5, 2025'],
  ['2025-03-05', 'Mar 2 – 8, 2025'],
  ['2025-12-31', 'Dec 28 – Jan 3, 2026'],
] as const)('title of the week of %s: %s', (day, title) => {
  expect(titleOf(day, 'week')).toBe(title);
});

// The 29th gives ceil(29 / 7) = 5, which is shown as "last".
test.each([
  ['2025-03-21', '3rd Friday'],
  ['2025-03-28', '4th Friday'],
  ['2025-03-29', 'last Saturday'],
] as const)('%s is the %s of its month', (day, label) => {
  expect(nthWeekdayLabel(day)).toBe(label);
});

test.each([
  ['19:00', '7pm'],
  ['19:30', '7:30pm'],
  ['00:00', '12am'],
])('short form of %s: %s', (time, text) => {
  expect(chipTime(time)).toBe(text);
});
