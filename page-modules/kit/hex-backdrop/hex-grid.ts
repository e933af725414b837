/*
 * Strokes a grid of hexagons whose brightness depends on each cell's distance to two wandering
 * points. Everything is computed from the clock, so no state is kept between frames.
 */
import { hexRgba } from './colors';
import type { Frame } from './frame';

const RADIUS = 24;
const COLUMN_STEP = RADIUS * Math.sqrt(3);
const ROW_STEP = RADIUS * 1.5;
/** The radius in pixels that a focal point lights up. */
const REACH = 210;
const WAVE_REACH = 1.7 * REACH;

const CORNERS = [-30, 30, 90, 150, 210, 270].map((degrees) => {
  const angle = (degrees * Math.PI) / 180;
  return [RADIUS * Math.cos(angle), RADIUS * Math.sin(angle)] as const;
});

/** Draws a honeycomb that is lit around two moving focal points and by a ring that expands from the first one. */
export function drawHexGrid({ context, width, height, clock, accent }: Frame, ripple: number): void {
  const firstX = width * (0.55 + 0.3 * Math.cos(0.00014 * clock));
  const firstY = height * (0.42 + 0.24 * Math.sin(0.0002 * clock));
  const secondX = width * (0.32 + 0.24 * Math.cos(2 - 0.0001 * clock));
  const secondY = height * (0.6 + 0.28 * Math.sin(1 - 0.00013 * clock));
  // The loops start at -1 and run past the far edge, so that cells cut off by the border are drawn
  // too.
  const columns = Math.ceil(width / COLUMN_STEP) + 2;
  const rows = Math.ceil(height / ROW_STEP) + 2;

  for (let row = -1; row < rows; row += 1) {
    const y = row * ROW_STEP;
    // Odd rows move by half a cell to interlock. For row -1 the remainder is -1, which isn't 0, so
    // it is shifted as well.
    const shift = row % 2 === 0 ? 0 : COLUMN_STEP / 2;
    for (let column = -1; column < columns; column += 1) {
      const x = column * COLUMN_STEP + shift;
      const toFirst = Math.hypot(x - firstX, y - firstY);
      const toSecond = Math.hypot(x - secondX, y - secondY);
      // The second point lights cells to at most 0.7. A cell 105 pixels from the first has a
      // closeness of 0.5 and gets an outline but no filling.
      const closeness = Math.max(0, 1 - toFirst / REACH, 0.7 * (1 - toSecond / REACH));
      // Subtracting the clock moves the crests outwards; the second factor fades them to nothing
      // at 357 pixels.
      const wave =
        (0.5 + 0.5 * Math.sin(0.026 * toFirst - 0.0022 * clock)) * Math.max(0, 1 - toFirst / WAVE_REACH);

      traceHexagon(context, x, y);
      context.lineWidth = 1 + 1.2 * closeness;
      context.strokeStyle = hexRgba(accent, 0.04 + 0.5 * closeness ** 2 + wave * ripple);
      context.stroke();
      if (closeness > 0.55) {
        context.fillStyle = hexRgba(accent, 0.26 * (closeness - 0.55));
        context.fill();
      }
    }
  }
}

function traceHexagon(context: OffscreenCanvasRenderingContext2D, x: number, y: number): void {
  context.beginPath();
  for (const [dx, dy] of CORNERS) context.lineTo(x + dx, y + dy);
  context.closePath();
}
