import { expect, test } from 'vitest';
import { formatEventWhen } from './event-when';

const CHICAGO = 'America/Chicago';

// Monday, January 5, 7:00 PM in Chicago.
const START = '2026-01-06T01:00:00Z';

test.each([
  [START, '2026-01-06T03:00:00Z', 'Monday, Jan 5 · 7:00–9:00 PM'],
  [START, null, 'Monday, Jan 5 · 7:00 PM'],
  [START, START, 'Monday, Jan 5 · 7:00 PM'],
  ['2026-01-05T17:00:00Z', '2026-01-05T19:00:00Z', 'Monday, Jan 5 · 11:00 AM–1:00 PM'],
  ['2026-01-06T04:00:00Z', '2026-01-06T07:00:00Z', 'Monday, Jan 5 · 10:00 PM–1:00 AM'],
  [START, '2026-01-07T01:00:00Z', 'Monday, Jan 5, 7:00 PM – Tuesday, Jan 6, 7:00 PM'],
  [START, '2026-01-07T23:00:00Z', 'Monday, Jan 5, 7:00 PM – Wednesday, Jan 7, 5:00 PM'],
  ['soon', null, ''],
  [null, null, ''],
])('from %s to %s reads "%s"', (start, end, text) => {
  expect(formatEventWhen(start, end, CHICAGO, 'long')).toBe(text);
});

test('each place has a form of its own', () => {
  const end = '2026-01-07T23:00:00Z';
  expect(formatEventWhen(new Date(START), end, CHICAGO, 'short')).toBe('Mon, Jan 5 · 7:00 PM');
  expect(formatEventWhen(Date.parse(START), end, CHICAGO, 'time')).toBe('7:00 PM');
  expect(formatEventWhen(START, end, CHICAGO, 'block')).toEqual({ month: 'JAN', day: '5', weekday: 'MON' });
  expect(formatEventWhen('', end, CHICAGO, 'block')).toBeNull();
});

test('times are those of the zone of the event, or of the default one', () => {
  expect(formatEventWhen(START, null, 'Asia/Tokyo', 'short')).toBe('Tue, Jan 6 · 10:00 AM');
  expect(formatEventWhen(START, null, 'Nowhere/Atall', 'short')).toBe('Mon, Jan 5 · 7:00 PM');
  expect(formatEventWhen('2026-01-06T06:00:00Z', null, null, 'short')).toBe('Tue, Jan 6 · 12:00 AM');
});
