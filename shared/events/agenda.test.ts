/*
 * Checks that unusable schedule entries are dropped, the others trimmed and cut, and times shown
 * on a 12-hour clock.
 */
import { expect, test } from 'vitest';
import { hoursRangeText, normalizeAgenda } from './agenda';

test('only valid entries of a schedule are kept, up to the maximum', () => {
  const items = [
    { start: '18:00', end: '19:30', label: ' Check-in ', room: 2 },
    { start: '19:30', end: 'late', label: 'x'.repeat(200) },
    { start: '9:00', label: 'Too early' },
    { start: '20:00', label: '  ' },
    { start: '20:00', label: 7 },
    null,
  ];
  // The extra `room` and the invalid end 'late' are removed without losing their entries, while
  // '9:00' as a start costs the whole entry.
  expect(normalizeAgenda(items)).toEqual([
    { start: '18:00', end: '19:30', label: 'Check-in' },
    { start: '19:30', label: 'x'.repeat(120) },
  ]);
  expect(normalizeAgenda(Array(30).fill(items[0]))).toHaveLength(24);
  expect(normalizeAgenda('18:00')).toEqual([]);
});

test('an entry without an end only shows its start', () => {
  expect(hoursRangeText({ start: '18:00', end: '19:30' })).toBe('6:00 PM – 7:30 PM');
  expect(hoursRangeText({ start: '00:05' })).toBe('12:05 AM');
});
