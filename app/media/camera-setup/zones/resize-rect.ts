import type { Point, Rect } from '#shared/camera/geometry';
import { clamp } from '#shared/lib/numbers';

/** As a fraction of the picture. */
const MIN_ZONE_SIZE = 0.05;

/** Compass directions. Where handles overlap, the first in this list is dragged. */
export const HANDLES = ['nw', 'n', 'ne', 'e', 'se', 's', 'sw', 'w'] as const;
export type Handle = (typeof HANDLES)[number];

/** The position of a handle within its rectangle: 0, 0.5 or 1 on each axis. */
function placeOf(handle: Handle): Point {
  const along = (start: string, end: string) => (handle.includes(start) ? 0 : handle.includes(end) ? 1 : 0.5);
  return { x: along('w', 'e'), y: along('n', 's') };
}

export function handlePoint(handle: Handle, rect: Rect): Point {
  const place = placeOf(handle);
  return { x: rect.x + place.x * rect.width, y: rect.y + place.y * rect.height };
}

/** Returns the rectangle after a handle was dragged by (dx, dy), limited to the picture. */
export function resizeRect(rect: Rect, handle: Handle, dx: number, dy: number): Rect {
  const place = placeOf(handle);
  const [x, width] = resizeSide(rect.x, rect.width, place.x, dx);
  const [y, height] = resizeSide(rect.y, rect.height, place.y, dy);
  return { x, y, width, height };
}

function resizeSide(start: number, size: number, end: number, by: number): [start: number, size: number] {
  if (end === 1) return [start, Math.max(MIN_ZONE_SIZE, Math.min(1 - start, size + by))];
  if (end === 0.5) return [start, size];
  const newStart = Math.max(0, Math.min(start + size - MIN_ZONE_SIZE, start + by));
  return [newStart, size + start - newStart];
}

/** Returns the rectangle moved by (dx, dy), limited to the picture. */
export function moveRect(rect: Rect, dx: number, dy: number): Rect {
  return { ...rect, x: clamp(rect.x + dx, 0, 1 - rect.width), y: clamp(rect.y + dy, 0, 1 - rect.height) };
}
