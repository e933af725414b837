/*
 * Checks how rectangles are resized and moved at the limits of the picture, where all values are
 * fractions from 0 to 1.
 */
import { expect, test } from 'vitest';
import { roundTo } from '#shared/lib/numbers';
import { type Handle, moveRect, resizeRect } from './resize-rect';

/**
 * Its right edge is at 0.6 and its lower edge at 0.5. Shrunk from the top left, it therefore ends
 * at x = 0.6 - 0.05 = 0.55.
 */
const RECT = { x: 0.2, y: 0.3, width: 0.4, height: 0.2 };

test.each<[string, Handle, number, number, number[]]>([
  ['grows', 'se', 0.1, 0.1, [0.2, 0.3, 0.5, 0.3]],
  ['stops at the edges of the picture', 'se', 2, 2, [0.2, 0.3, 0.8, 0.7]],
  ['keeps a minimum size', 'se', -2, -2, [0.2, 0.3, 0.05, 0.05]],
  ['keeps its opposite corner when it is shrunk', 'nw', 2, 2, [0.55, 0.45, 0.05, 0.05]],
  ['keeps its opposite corner when it is enlarged', 'nw', -2, -2, [0, 0, 0.6, 0.5]],
  ['changes on one side only', 'n', 0.1, 0.1, [0.2, 0.4, 0.4, 0.1]],
])('a rectangle that is resized %s', (_, handle, dx, dy, expected) => {
  const { x, y, width, height } = resizeRect(RECT, handle, dx, dy);
  // Rounded because sums such as 0.1 + 0.2 are not exact.
  expect([x, y, width, height].map((side) => roundTo(side, 6))).toEqual(expected);
});

test('a rectangle that is moved out of the picture ends flush with its edge', () => {
  const { x, y } = moveRect(RECT, 0.7, -0.9);
  expect(x).toBeCloseTo(0.6);
  expect(y).toBe(0);
});
