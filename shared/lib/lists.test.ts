/*
 * Checks that `wrapIndex` wraps at both ends.
 */
import { expect, test } from 'vitest';
import { wrapIndex } from './lists';

// For 1 - 8 = -7, the remainder by 3 is -1; adding 3 gives 2.
test.each([
  [0, 5, -1, 4],
  [4, 5, 1, 0],
  [1, 3, -8, 2],
  [3, 0, 1, 0],
])('index %i in a list of %i, moved by %i, becomes %i', (index, length, step, expected) => {
  expect(wrapIndex(index, length, step)).toBe(expected);
});
