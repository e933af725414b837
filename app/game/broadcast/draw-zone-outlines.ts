import type { TableZone } from '#shared/camera/camera-profile';
import { expandRect, type Rect } from '#shared/camera/geometry';
import { zoneColor } from '#shared/camera/zone-types';

/** Draws the outlines of the enabled zones, scaled to the size of the canvas. */
export function drawZoneOutlines(canvas: HTMLCanvasElement, zones: readonly TableZone[]): void {
  const context = canvas.getContext('2d');
  if (!context) return;
  const { width, height } = canvas;
  const scaled = (rect: Rect) =>
    [rect.x * width, rect.y * height, rect.width * width, rect.height * height] as const;

  context.clearRect(0, 0, width, height);
  for (const { type, rect, enabled, overlapTolerance } of zones) {
    // A polygon that was never closed has an empty bounding box.
    if (!enabled || rect.width === 0) continue;
    const color = zoneColor(type);
    context.setLineDash([4, 3]);
    context.lineWidth = 1;
    context.strokeStyle = `${color}40`;
    context.strokeRect(...scaled(expandRect(rect, overlapTolerance)));
    context.setLineDash([]);
    context.lineWidth = 2;
    context.strokeStyle = color;
    context.fillStyle = `${color}15`;
    context.strokeRect(...scaled(rect));
    context.fillRect(...scaled(rect));
  }
}
