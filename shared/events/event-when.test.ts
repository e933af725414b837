/*
 * Checks the wording of event times in the shop's default zone, for single days, ends after
 * midnight and longer events. The last test goes through `eventsModule` instead, which accepts
 * unchecked time zones.
 */
import { expect, test } from 'vitest';
import { DEFAULT_SHOP_TIMEZONE } from '#shared/times/zones';
import { formatEventWhen } from './event-when';
import { eventsModule } from './page-module';

// Monday, January 5, 7:00 PM in Chicago.
const START = '2026-01-06T01:00:00Z';

// AM or PM is written once if both times share it. An end equal to the start counts as no end.
// Three hours past midnight stay on one day, but exactly 24 hours already name both days.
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
  expect(formatEventWhen(start, end, DEFAULT_SHOP_TIMEZONE, 'long')).toBe(text);
});

test('each mode has its own format', () => {
  const end = '2026-01-07T23:00:00Z';
  expect(formatEventWhen(new Date(START), end, DEFAULT_SHOP_TIMEZONE, 'short')).toBe('Mon, Jan 5 · 7:00 PM');
  // The end is two calendar days later, so no range is given and only the start time remains.
  expect(formatEventWhen(Date.parse(START), end, DEFAULT_SHOP_TIMEZONE, 'time')).toBe('7:00 PM');
  expect(formatEventWhen(START, end, DEFAULT_SHOP_TIMEZONE, 'block')).toEqual({
    month: 'JAN',
    day: '5',
    weekday: 'MON',
  });
  expect(formatEventWhen('', end, DEFAULT_SHOP_TIMEZONE, 'block')).toBeNull();
});

// 01:00 UTC is 10:00 AM in Tokyo on January 6. An unknown zone and null both give the default
// zone's 7:00 PM on January 5.
test.each([
  ['Asia/Tokyo', 'Tue, Jan 6 · 10:00 AM'],
  ['Nowhere/Atall', 'Mon, Jan 5 · 7:00 PM'],
  [null, 'Mon, Jan 5 · 7:00 PM'],
])('external callers can pass the time zone %s', (zone, text) => {
  expect(eventsModule.formatEventWhen(START, null, zone, 'short')).toBe(text);
});
