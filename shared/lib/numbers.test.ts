/*
 * Checks that `groupDigits` drops decimals without rounding and keeps the minus sign.
 */
import { expect, test } from 'vitest';
import { groupDigits } from './numbers';

test('thousands are separated by commas', () => {
  expect([0, 999, 1000, 1234567.8, -45000].map(groupDigits)).toEqual([
    '0',
    '999',
    '1,000',
    '1,234,567',
    '-45,000',
  ]);
});
