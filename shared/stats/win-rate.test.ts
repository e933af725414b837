/*
 * Checks the class limits and rounding.
 */
import { expect, test } from 'vitest';
import { pctOrNull, winRateClass } from './win-rate';

// Both limits are inclusive: 11 of 20 is exactly 55%, and 9 of 20 exactly 45%.
test.each([
  [11, 9, 'good'],
  [9, 11, 'even'],
  [0, 0, 'even'],
  [8, 11, 'bad'],
])('%i wins and %i losses are %s', (wins, losses, expected) => {
  expect(winRateClass(wins, losses)).toBe(expected);
});

test('without games there is no win rate', () => {
  expect([pctOrNull(0.575, 40), pctOrNull(0, 0), pctOrNull(null, 8)]).toEqual([58, null, null]);
});
