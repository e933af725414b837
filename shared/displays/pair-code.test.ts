/*
 * Checks that typed codes are reduced to six characters of the alphabet or rejected with null, and
 * are shown as two groups of three.
 */
import { expect, test } from 'vitest';
import { formatPairCode, normalizePairCode } from './pair-code';

test.each([
  [' abc-def ', 'ABCDEF'],
  ['abc def', 'ABCDEF'],
  ['ABCDE', null],
  ['ABCDEFG', null],
  ['ABCDE0', null],
  [234567, null],
])('%j is read as the code %s', (text, code) => {
  expect(normalizePairCode(text)).toBe(code);
});

test('a code is shown in two halves', () => {
  expect(formatPairCode('ABCDEF')).toBe('ABC-DEF');
});
