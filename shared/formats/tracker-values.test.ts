/*
 * Checks that tracker values stay whole numbers from 0 to 999,999, whichever operation or input
 * produced them.
 */
import { expect, test } from 'vitest';
import { applyTrackerOp, clampTrackerValue, readTracker, trackerGoalReached } from './tracker-values';

// Infinity becomes 0 and not the maximum, because numbers that aren't finite are sorted out before
// the range applies.
test.each([
  [1234567.9, 999_999],
  [-4, 0],
  [7.9, 7],
  [Number.NaN, 0],
  [Number.POSITIVE_INFINITY, 0],
])('%d is kept as %d', (value, kept) => {
  expect(clampTrackerValue(value)).toBe(kept);
});

// Adding -5 leaves 20 unchanged, since the amount itself is first raised to 0.
test.each([
  ['subtract', 9000, 8000, 0],
  ['set', 1234567, 8000, 999_999],
  ['add', -5, 20, 20],
  ['add', 5, 20, 25],
] as const)('%s %d on %d gives %d', (op, amount, current, result) => {
  expect(applyTrackerOp(op, amount, current)).toBe(result);
});

test('a tracker that was never set has its starting value', () => {
  // A stored 0 is a real value and must not be replaced by the 40.
  expect(readTracker({ ada: { life: 0 } }, 'ada', 'life', 40)).toBe(0);
  expect(readTracker({}, 'ada', 'life', 40)).toBe(40);
  expect(trackerGoalReached(20, 20)).toBe(true);
});
