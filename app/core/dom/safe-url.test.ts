/*
 * Tables of accepted and refused input for the two URL checks, where null stands for refused.
 */
import { expect, test } from 'vitest';
import { safeHttpUrl, safeInternalPath } from './safe-url';

test.each([
  ['HTTPS://Shop.Example:443', 'https://shop.example/'],
  ['  http://a.example/x y ', 'http://a.example/x%20y'],
  ['mailto:a@b.example', null],
  ['data:text/html,x', null],
  ['//a.example', null],
  ['/lobbies', null],
  ['http://', null],
  ['', null],
  [null, null],
])('the safe form of the URL %j is %j', (value, expected) => {
  expect(safeHttpUrl(value)).toBe(expected);
});

// An accepted path comes back unchanged. `/%2F%2F` passes because the pattern looks at the
// characters as written and doesn't decode them.
test.each([
  ['/', true],
  ['/lobby/ABC?x=1#y', true],
  ['/%2F%2F', true],
  ['//x', false],
  ['/a\\b', false],
  ['/a\tb', false],
  ['/a\u00a0b', false],
  ['lobby/ABC', false],
  ['https://a.example/', false],
])('the path %j is accepted: %j', (value, taken) => {
  expect(safeInternalPath(value)).toBe(taken ? value : null);
});
