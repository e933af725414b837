import { expect, test } from 'vitest';
import { maskEmail } from './email-verification';

test.each([
  [' rolf@mail.com ', 'r***@mail.com'],
  ['r@x@mail.com', 'r***@mail.com'],
  ['@mail.com', ''],
  ['rolf@', ''],
  ['ro lf@mail.com', ''],
  ['rolf', ''],
])('%j is masked as %j', (email, masked) => {
  expect(maskEmail(email)).toBe(masked);
});
