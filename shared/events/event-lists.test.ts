/*
 * Pins the limits of `isEventDisplayable` to the millisecond and the periods that `dateRangeFor`
 * returns for each filter. The visibility tests share a fixed start, while the filter test builds
 * local dates so that it passes in whatever time zone it runs.
 */
import { expect, test } from 'vitest';
import { dateRangeFor, isEventDisplayable } from './event-lists';

const START = Date.parse('2026-03-02T18:00:00Z');
const HOUR = 3_600_000;

// The last column is the final offset from the start at which the event still shows. An end time
// is itself included, but the 72-hour window excludes its last instant, hence the `- 1`.
test.each([
  ['until it is over', { endDate: '2026-03-02T20:00:00Z' }, 2 * HOUR],
  ['for three hours without an end', {}, 3 * HOUR],
  ['for less than three days', { endDate: '2026-03-09T18:00:00Z' }, 72 * HOUR - 1],
])('an event is shown %s', (_, times, last) => {
  const event = { startDate: new Date(START).toISOString(), ...times };
  expect(isEventDisplayable(event, START - HOUR)).toBe(true);
  expect(isEventDisplayable(event, START + last)).toBe(true);
  expect(isEventDisplayable(event, START + last + 1)).toBe(false);
});

test('an event without valid times is not shown', () => {
  const now = new Date(START);
  expect(isEventDisplayable(null, now)).toBe(false);
  expect(isEventDisplayable({ startDate: 'soon' }, now)).toBe(false);
  expect(isEventDisplayable({ startDate: now, endDate: 'late' }, now)).toBe(false);
});

test("date filters use whole days in the viewer's time zone", () => {
  const now = new Date(2026, 0, 28, 15, 30);
  const from = new Date(2026, 0, 28);
  expect(dateRangeFor('today', now)).toEqual({ from, to: new Date(2026, 0, 28, 23, 59, 59, 999) });
  // Today counts as the first of seven days: January 28 + 6 is day 34, which `Date` carries over
  // to February 3.
  expect(dateRangeFor('week', now)).toEqual({ from, to: new Date(2026, 1, 3, 23, 59, 59, 999) });
  expect(dateRangeFor('month', now)).toEqual({ from, to: new Date(2026, 0, 31, 23, 59, 59, 999) });
  expect(dateRangeFor('all', now)).toEqual({ from: now, to: null });
});
