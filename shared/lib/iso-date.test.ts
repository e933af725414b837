/*
 * Checks that `isIsoDate` demands both the exact digit pattern and a day that exists.
 */
import { expect, test } from 'vitest';
import { isIsoDate } from './iso-date';

test('only real calendar days in the long form are dates', () => {
  const days = ['2024-02-29', '2000-02-29', '2027-12-31'];
  // 1900 is divisible by 100 but not by 400, so it has no February 29.
  const others = [
    '1900-02-29',
    '2027-04-31',
    '2027-13-01',
    '2027-01-00',
    '2027-1-01',
    '2027-01-1',
    ' 2027-01-01',
  ];
  expect([...days, ...others].filter(isIsoDate)).toEqual(days);
  expect(isIsoDate(20270101)).toBe(false);
});
