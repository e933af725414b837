/*
 * Checks the clock, stopwatch and timer functions at their edges: midnight, noon, malformed times
 * and the step from minutes to hours.
 */
import { expect, test } from 'vitest';
import { clockMinutes, formatClockTime, formatStopwatch, formatTimer, meridiemMinutes } from './clock-times';

test.each([
  ['00:00', 0, '12:00 AM'],
  ['09:30', 570, '9:30 AM'],
  ['12:00', 720, '12:00 PM'],
  ['23:59', 1439, '11:59 PM'],
])('%s is minute %i of the day and is shown as %s', (time, minute, text) => {
  expect(clockMinutes(time)).toBe(minute);
  expect(formatClockTime(time)).toBe(text);
  // The displayed text is read back and must give the same minute, so both directions agree.
  expect(meridiemMinutes(text)).toBe(minute);
});

test('invalid times return null or stay unchanged', () => {
  // Hours need two digits, and blanks around the time aren't trimmed.
  const times = ['24:00', '9:30', '09:60', ' 09:30', '09:30:00', null];
  expect(times.map(clockMinutes)).toEqual(times.map(() => null));
  expect(times.map(formatClockTime)).toEqual(times);
  expect(['13:00 PM', '0:30 AM', '7:5 PM', '7 PM', ''].map(meridiemMinutes)).toEqual(Array(5).fill(null));
  // Blanks and case don't matter here: (7 + 12) * 60 + 5 is 1145.
  expect(meridiemMinutes(' 7:05pm ')).toBe(1145);
});

test('a stopwatch shows two digits for minutes and seconds, and more for long times', () => {
  expect([0, 7.9, 60, 7500].map(formatStopwatch)).toEqual(['00:00', '00:07', '01:00', '125:00']);
});

test('a timer only shows hours from 60 minutes on', () => {
  // Object keys are strings, hence the Number() below.
  const texts = { '-1': '0:00', 59.9: '0:59', 545: '9:05', 3599: '59:59', 3600: '1:00:00', 3725: '1:02:05' };
  for (const [seconds, text] of Object.entries(texts)) expect(formatTimer(Number(seconds))).toBe(text);
});
