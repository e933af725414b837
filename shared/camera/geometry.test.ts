/*
 * Checks the bounds, hit test and growth of shapes in relative picture coordinates. `points` and
 * `rect` keep the cases short, and `expectRect` compares with a tolerance because sums such as 0.3
 * + 0.1 are subject to rounding.
 */
import { expect, test } from 'vitest';
import { expandRect, type Point, pointInPolygon, polygonBounds, type Rect } from './geometry';

function points(...pairs: [x: number, y: number][]): Point[] {
  return pairs.map(([x, y]) => ({ x, y }));
}

function rect(x: number, y: number, width: number, height: number): Rect {
  return { x, y, width, height };
}

function expectRect(actual: Rect, expected: Rect): void {
  for (const key of ['x', 'y', 'width', 'height'] as const)
    expect(actual[key], key).toBeCloseTo(expected[key]);
}

test('the bounds enclose all points', () => {
  expect(polygonBounds([])).toEqual(rect(0, 0, 0, 0));
  expectRect(polygonBounds(points([0.2, 0.3], [0.6, 0.1], [0.4, 0.9])), rect(0.2, 0.1, 0.4, 0.8));
});

const NOTCHED = points([0, 0], [1, 0], [1, 1], [0.5, 0.5], [0, 1]);

// At y = 0.75 the ray from x = 0.5 crosses edges at 0.75 and 1, an even count, so outside. From x
// = 0.1 it also crosses at 0.25, which makes three: inside.
test.each([
  ['inside', NOTCHED, 0.5, 0.25, true],
  ['in the notch', NOTCHED, 0.5, 0.75, false],
  ['beside the notch', NOTCHED, 0.1, 0.75, true],
  ['to the right', NOTCHED, 1.5, 0.25, false],
  ['on a line of two points', points([0, 0], [0.1, 0.1]), 0.05, 0.05, false],
])('a point %s', (_, polygon, x, y, inside) => {
  expect(pointInPolygon({ x, y }, polygon)).toBe(inside);
});

// At the left edge x stops at 0 but the width still grows to 0.4. At the corner the width is cut
// from 0.2 to 0.15.
test.each([
  ['the left edge', rect(0.02, 0.5, 0.3, 0.2), rect(0, 0.45, 0.4, 0.3)],
  ['the far corner', rect(0.9, 0.9, 0.1, 0.1), rect(0.85, 0.85, 0.15, 0.15)],
])('a grown rectangle stays in the picture at %s', (_, before, after) => {
  expectRect(expandRect(before, 0.05), after);
});
