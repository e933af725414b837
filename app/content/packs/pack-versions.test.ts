/*
 * Pins the comparison by number: 1.10 is newer than 1.9, and `x` becomes NaN, which decides
 * nothing.
 */
import { expect, test } from 'vitest';
import { compareVersions } from './pack-versions';

test.each([
  ['1.2', '1.2.0', false],
  ['1.9', '1.10', true],
  ['2.0', '1.9.9', false],
  ['1.0', '1.0.1', true],
  ['1.x.0', '1.0.1', true],
])('compared with %s, the version %s is newer: %s', (current, latest, isNewer) => {
  expect(compareVersions(current, latest)).toBe(isNewer);
});
