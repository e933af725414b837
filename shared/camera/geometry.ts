/** A position in a camera picture. Coordinates are relative: 0 is the left or top edge, 1 the right or bottom edge. */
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

/** Whether the edge from `a` to `b` crosses the horizontal ray to the right of the point. */
function crossesRay(a: Point, b: Point, { x, y }: Point): boolean {
  return a.y > y !== b.y > y && x < ((b.x - a.x) * (y - a.y)) / (b.y - a.y) + a.x;
}

/** Uses the even-odd rule: the inner part of a self-intersecting outline may count as outside. */
export function pointInPolygon(point: Point, polygon: readonly Point[]): boolean {
  // With two vertices, rounding errors could put a point between the two identical edges.
  if (polygon.length < 3) return false;
  const crossings = polygon.filter((vertex, index) =>
    crossesRay(vertex, polygon.at(index - 1) ?? vertex, point),
  );
  return crossings.length % 2 === 1;
}

/**
 * Grows a rectangle on all sides and clips it to the picture. Clipping at the left or top edge doesn't reduce the width
 * or height.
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
