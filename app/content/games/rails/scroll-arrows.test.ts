/*
 * Checks the arrow state and the click distance at their limits.
 */
import { expect, test } from 'vitest';
import { scrollArrowState, scrollStep } from './scroll-arrows';

// At the end, 499.5 + 400 = 899.5 is not below 900 - 1, so the right arrow disappears.
test.each([
  ['rounding', [0, 401, 400], { left: false, right: false }],
  ['the start', [0, 900, 400], { left: false, right: true }],
  ['the middle', [200, 900, 400], { left: true, right: true }],
  ['the end', [499.5, 900, 400], { left: true, right: false }],
] as const)('arrows at %s', (_, [scrollLeft, scrollWidth, clientWidth], expected) => {
  expect(scrollArrowState(scrollLeft, scrollWidth, clientWidth)).toEqual(expected);
});

// 80% of 100 would be 80, so the minimum of 120 applies.
test('one click scrolls by most of the visible width', () => {
  expect([100, 400].map(scrollStep)).toEqual([120, 320]);
});
