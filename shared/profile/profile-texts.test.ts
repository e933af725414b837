/*
 * Checks how taglines and locations are reduced to one line and cut to their maximum lengths.
 */
import { expect, test } from 'vitest';
import { cleanLocation, cleanTagline } from './profile-texts';

// The die takes two UTF-16 units, the 120th and 121st. It is dropped whole instead of being cut in
// half.
test.each([
  ['one\u200Btwo', 'one two'],
  ['  a \n\t b\u202E ', 'a b'],
  [' \u2060\uFEFF ', null],
  [42, null],
  [`${'x'.repeat(119)} cut off`, `${'x'.repeat(119)} `],
  [`${'x'.repeat(119)}🎲`, 'x'.repeat(119)],
])('the tagline %j is kept as %j', (typed, kept) => {
  expect(cleanTagline(typed)).toBe(kept);
});

test('a location has a lower maximum length than a tagline', () => {
  expect(cleanLocation('x'.repeat(81))).toHaveLength(80);
});
