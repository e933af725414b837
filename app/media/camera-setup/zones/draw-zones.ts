/*
 * Paints one complete frame of the zone editor from a plain scene object and keeps nothing between
 * calls. Positions come in as fractions of the picture and are scaled to the canvas, while line
 * widths, handles and texts are in canvas units and keep their size. Everything is painted in the
 * coordinates of the unmirrored picture; just the text is turned back. Zones come first, then the
 * draft, the frame and the crosshair, so later parts cover earlier ones.
 */
import type { CameraSlot, TableZone } from '#shared/camera/camera-profile';
import { expandRect, type Point, polygonBounds, type Rect } from '#shared/camera/geometry';
import { zoneColor } from '#shared/camera/zone-types';
import { HANDLES, handlePoint } from './resize-rect';
import { distance, isClosedBy, outlineOf, type Size } from './zone-editor';

export interface ZoneScene {
  slot: CameraSlot;
  selectedId: string | null;
  /** Whether the selected zone shows its handles. */
  isEditable: boolean;
  draft: readonly Point[] | null;
  pointer: Point | null;
  isByKeyboard: boolean;
  /** The camera's resolution; null hides the frame that marks what the opponent sees. */
  gameView: Size | null;
}

interface Look {
  color: string;
  width: number;
  dash?: number[];
  fill?: string;
}

const DRAFT_COLOR = '#00b8cc';
const WHITE = '#fff';
const ZONE_FONT = '12px monospace';
const SMALL_FONT = '10px monospace';

/**
 * Draws the zones and the outline in progress onto a canvas of this size. CSS mirrors the canvas together with the
 * video.
 */
export function drawZones(context: CanvasRenderingContext2D, size: Size, scene: ZoneScene): void {
  const { slot, selectedId, isEditable, draft, pointer, isByKeyboard, gameView } = scene;
  // For a canvas 800 wide, x = 0.25 becomes 200.
  const at = ({ x, y }: Point): Point => ({ x: x * size.width, y: y * size.height });

  // Finishes the current path. The dash is set on every call because the context would otherwise
  // keep the one of the previous shape. Filling comes before stroking, or the fill would tint the
  // inner half of the line.
  function paint({ color, width, dash = [], fill }: Look): void {
    context.setLineDash(dash);
    context.strokeStyle = color;
    context.lineWidth = width;
    if (fill) {
      context.fillStyle = fill;
      context.fill();
    }
    context.stroke();
  }

  function drawLine(points: readonly Point[], look: Look, isClosed = false): void {
    context.beginPath();
    // On an empty path the first `lineTo` only sets the starting point, so no `moveTo` is needed.
    for (const { x, y } of points.map(at)) context.lineTo(x, y);
    if (isClosed) context.closePath();
    paint(look);
  }

  function drawBox(rect: Rect, look: Look): void {
    const { x, y } = at(rect);
    context.beginPath();
    context.rect(x, y, rect.width * size.width, rect.height * size.height);
    paint(look);
  }

  function drawCircle(center: Point, radius: number, look: Look): void {
    const { x, y } = at(center);
    context.beginPath();
    context.arc(x, y, radius, 0, 2 * Math.PI);
    paint(look);
  }

  /** Mirrors the text back, because the canvas is mirrored together with the video. */
  function write(text: string, x: number, y: number, font: string, color: string): void {
    context.save();
    context.translate(x, y);
    context.scale(slot.mirrored ? -1 : 1, slot.flippedVertical ? -1 : 1);
    // With x reversed, right-aligned text extends towards larger canvas x, so it covers the same
    // area as unmirrored text starting at this point.
    context.textAlign = slot.mirrored ? 'right' : 'left';
    context.font = font;
    context.fillStyle = color;
    // A shadow keeps the text readable on any picture.
    context.shadowColor = '#000';
    context.shadowBlur = 4;
    context.fillText(text, 0, 0);
    context.restore();
  }

  function drawZone(zone: TableZone): void {
    // Has to be a six-digit hex color, because two digits for the opacity are appended to it: `20`
    // is 32 of 255, about 13 %.
    const color = zoneColor(zone.type);
    const isSelected = zone.id === selectedId;
    const outline = outlineOf(zone);
    const look = {
      color,
      width: isSelected ? 3 : 2,
      dash: zone.enabled ? [] : [6, 4],
      fill: `${color}20`,
    };
    if (outline) drawLine(outline, look, true);
    else {
      if (isSelected && zone.overlapTolerance > 0) {
        // Painted before the zone itself, so that the zone's own border stays on top.
        const tolerated = expandRect(zone.rect, zone.overlapTolerance);
        drawBox(tolerated, { color: `${color}50`, width: 1, dash: [3, 3], fill: `${color}08` });
      }
      drawBox(zone.rect, look);
    }
    // The `rect` of an outline is only set once it is closed.
    const corner = at(outline ? polygonBounds(outline) : zone.rect);
    write(zone.label, corner.x + 4, corner.y + 14, ZONE_FONT, color);
    if (!zone.enabled) write('DISABLED', corner.x + 4, corner.y + 28, SMALL_FONT, '#ff000080');
    if (!isSelected || !isEditable) return;
    if (outline) for (const point of outline) drawCircle(point, 6, { color: WHITE, width: 1.5, fill: color });
    else for (const handle of HANDLES) drawHandle(handlePoint(handle, zone.rect), color);
  }

  // The square is built around the scaled center, so it measures 8 by 8 whatever the size of the
  // zone.
  function drawHandle(center: Point, fill: string): void {
    const { x, y } = at(center);
    context.beginPath();
    context.rect(x - 4, y - 4, 8, 8);
    paint({ color: WHITE, width: 1, fill });
  }

  function drawDraft(points: readonly Point[]): void {
    // The pointer serves as a provisional last corner, which previews the next edge.
    drawLine(pointer ? [...points, pointer] : points, { color: DRAFT_COLOR, width: 2, dash: [6, 4] });
    for (const point of points) drawCircle(point, 6, { color: WHITE, width: 1.5, fill: DRAFT_COLOR });
    const [first] = points;
    // Uses the same check as a click in the editor: the ring appears once there are three corners
    // and the pointer is close enough to the first to close the polygon.
    if (first && pointer && isClosedBy(points, (point, pixels) => distance(point, pointer, size) < pixels))
      drawCircle(first, 12, { color: `${DRAFT_COLOR}aa`, width: 2 });
  }

  function drawGameView({ width, height }: Size): void {
    context.beginPath();
    // The inset keeps the line of width 3 fully visible: it covers 2.5 to 5.5 from the edge.
    context.rect(4, 4, size.width - 8, size.height - 8);
    paint({ color: `${DRAFT_COLOR}b0`, width: 3, dash: [8, 5] });
    write('FULL FEED VISIBLE TO OPPONENT', 12, 22, 'bold 13px monospace', `${DRAFT_COLOR}cc`);
    write(`${width}x${height}`, 12, slot.flippedVertical ? 8 : 36, SMALL_FONT, `${DRAFT_COLOR}80`);
  }

  function drawCrosshair(center: Point): void {
    const { x, y } = at(center);
    context.beginPath();
    context.moveTo(x - 12, y);
    context.lineTo(x + 12, y);
    context.moveTo(x, y - 12);
    context.lineTo(x, y + 12);
    // Stroking keeps the path, so the same cross is painted twice: the white line leaves a black
    // border of 1 on both sides, visible on light and dark pictures.
    paint({ color: '#000', width: 4 });
    paint({ color: WHITE, width: 2 });
  }

  context.clearRect(0, 0, size.width, size.height);
  for (const zone of slot.zones) drawZone(zone);
  if (draft?.length) drawDraft(draft);
  if (gameView) drawGameView(gameView);
  if (pointer && isByKeyboard) drawCrosshair(pointer);
}
