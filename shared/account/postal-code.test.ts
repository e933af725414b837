/*
 * Checks that accepted codes are reduced to five digits, blank input gives null, and other input
 * gives the error.
 */
import { expect, test } from 'vitest';
import { normalizePostalCode } from './postal-code';

test.each([
  ['12345', '12345'],
  [' 12345 ', '12345'],
  ['12345-6789', '12345'],
  ['123456789', '12345'],
  ['  ', null],
  [null, null],
  [undefined, null],
])('postal code %j is kept as %j', (text, value) => {
  expect(normalizePostalCode(text)).toEqual({ ok: true, value });
});

// The number 12345 is refused although its digits would fit, because only strings are matched
// against the pattern.
test.each(['1234', '12345-678', '12345--6789', 12345])('postal code %j is refused', (value) => {
  expect(normalizePostalCode(value)).toEqual({ ok: false, error: 'Enter a 5-digit US ZIP code (or ZIP+4)' });
});
