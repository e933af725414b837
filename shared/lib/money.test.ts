/*
 * Checks that typed dollars become whole cents and that cents are written back as text.
 */
import { expect, test } from 'vitest';
import { formatMoney, formatMoneyShort, parseDollars } from './money';

// Cents are padded on the right, so "5.5" gives 5 * 100 + 50 = 550. Any comma is refused.
test.each([
  ['5', 500],
  ['5.5', 550],
  [' 05.05 ', 505],
  ['$12.50', 1250],
  ['5.', null],
  ['5.555', null],
  ['12,50', null],
  ['1,000', null],
  ['-5', null],
  ['', null],
])('%j is parsed as %j cents', (text, cents) => {
  expect(parseDollars(text)).toBe(cents);
});

test('amounts have a dollar sign, thousands separators and cents', () => {
  expect([-305, 123_456_789, null].map(formatMoney)).toEqual(['-$3.05', '$1,234,567.89', '—']);
  expect([50_000, 100_000, 550].map(formatMoneyShort)).toEqual(['$500', '$1,000', '$5.50']);
});
