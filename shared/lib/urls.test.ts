/*
 * Checks that only complete http and https addresses pass; other schemes, bare host names and null
 * don't.
 */
import { expect, test } from 'vitest';
import { isHttpUrl } from './urls';

test.each([
  ['https://example.org/a', true],
  ['http://localhost', true],
  ['mailto:a@example.org', false],
  ['javascript:alert(1)', false],
  ['example.org', false],
  [null, false],
])('isHttpUrl of %s is %s', (text, expected) => {
  expect(isHttpUrl(text)).toBe(expected);
});
