/*
 * Covers trimming, an address with two @ signs, and the forms for which nothing is shown.
 */
import { expect, test } from 'vitest';
import { maskEmail } from './email-verification';

test.each([
  [' rolf@example.com ', 'r***@example.com'],
  ['r@x@example.com', 'r***@example.com'],
  ['@example.com', ''],
  ['rolf@', ''],
  ['ro lf@example.com', ''],
  ['rolf', ''],
])('%j is masked as %j', (email, masked) => {
  expect(maskEmail(email)).toBe(masked);
});
