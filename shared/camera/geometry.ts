/** Places on a camera picture: from 0 at its left and top edge to 1 at its right and bottom edge. */
export interface Point {
  x: number;
  y: number;
}

export interface Rect extends Point {
  width: number;
  height: number;
}

export function polygonBounds(points: readonly Point[]): Rect {
  if (points.length === 0) return { x: 0, y: 0, width: 0, height: 0 };
  const xs = points.map((point) => point.x);
  const ys = points.map((point) => point.y);
  const x = Math.min(1, ...xs);
  const y = Math.min(1, ...ys);
  return { x, y, width: Math.max(0, ...xs) - x, height: Math.max(0, ...ys) - y };
}

/** Whether the edge from `a` to `b` meets the horizontal ray that runs to the right of the point. */
function crossesRay(a: Point, b: Point, { x, y }: Point): boolean {
  return a.y > y !== b.y > y && x < ((b.x - a.x) * (y - a.y)) / (b.y - a.y) + a.x;
}

/** By the even-odd rule, so the inner part of an outline that crosses itself may lie outside. */
export function pointInPolygon(point: Point, polygon: readonly Point[]): boolean {
  // The two passes along a single line may round apart and leave a point between them.
  if (polygon.length < 3) return false;
  const crossings = polygon.filter((vertex, index) =>
    crossesRay(vertex, polygon.at(index - 1) ?? vertex, point),
  );
  return crossings.length % 2 === 1;
}

/**
 * Grows a rectangle on every side and keeps it inside the picture. What the left or top edge cuts off is not taken
 * from the width or height.
 */
export function expandRect(rect: Rect, margin: number): Rect {
  const x = Math.max(0, rect.x - margin);
  const y = Math.max(0, rect.y - margin);
  return {
    x,
    y,
    width: Math.min(1 - x, rect.width + 2 * margin),
    height: Math.min(1 - y, rect.height + 2 * margin),
  };
}
