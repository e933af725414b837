/*
 * Checks that a link is built only for a known prefix and a non-empty code of ASCII letters and
 * digits.
 */
import { expect, test } from 'vitest';
import { SHORT_LINK_ORIGIN } from './origins';
import { shortLink } from './short-link';

test.each([
  ['r', 'AB12', `${SHORT_LINK_ORIGIN}/r/AB12`],
  ['x', 'AB12', null],
  ['r', 'AB-12', null],
  ['r', '', null],
  ['r', undefined, null],
])('the short link of %j and %j is %j', (prefix, code, link) => {
  expect(shortLink(prefix, code)).toBe(link);
});
