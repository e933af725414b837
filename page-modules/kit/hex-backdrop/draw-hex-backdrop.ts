/*
 * One call paints a whole frame of the backdrop: coloured glows, orbs, the hexagon grid, embers
 * and finally the scan bands. Later layers go on top of earlier ones, so the order of the calls is
 * part of the look. Glows, grid and bands are computed from the clock alone, whereas orbs and
 * embers move one step per call and are changed in place. The caller must therefore pass the same
 * `state` from frame to frame.
 */
import { hexRgba, MAGENTA } from './colors';
import type { Frame } from './frame';
import { drawHexGrid } from './hex-grid';
import { type BackdropState, driftOrb, type HexEmber, type HexOrb, raiseEmber } from './particles';
import type { BackdropPreset } from './presets';

const EMBER_RADIUS = 1.6;
const SPARK_RADIUS = 8 * EMBER_RADIUS;

/** Draws one frame, in CSS pixels, and moves the particles by one step. */
export function drawHexBackdrop(
  context: OffscreenCanvasRenderingContext2D,
  width: number,
  height: number,
  timeMs: number,
  preset: BackdropPreset,
  accent: string,
  state: BackdropState,
): void {
  const frame: Frame = { context, width, height, clock: timeMs * preset.speed, accent };

  context.clearRect(0, 0, width, height);
  // Adds the colours up, so that glows get brighter where they overlap.
  context.globalCompositeOperation = 'lighter';
  drawAurora(frame, preset.aurora);
  for (const orb of state.orbs) {
    driftOrb(orb, width, height);
    drawOrb(frame, orb);
  }

  context.globalCompositeOperation = 'source-over';
  drawHexGrid(frame, preset.ripple);

  context.globalCompositeOperation = 'lighter';
  for (const ember of state.embers) {
    // Takes the plain time instead of `clock`, because embers have a speed of their own in the
    // preset.
    raiseEmber(ember, width, height, timeMs);
    drawEmber(context, ember);
  }

  context.globalCompositeOperation = 'source-over';
  drawBand(frame, { pace: 0.03, height: 88, margin: 80, opacity: 0.09 });
  if (preset.scan2) drawBand(frame, { pace: 0.09, height: 32, margin: 40, opacity: 0.04 });
}

function drawAurora({ context, width, height, clock, accent }: Frame, opacity: number): void {
  // The index shifts the phase, so that the two glows follow different paths.
  [accent, MAGENTA].forEach((color, index) => {
    const x = width * (0.32 + 0.4 * Math.cos(0.00008 * clock + 2.1 * index));
    const y = height * (0.42 + 0.5 * Math.sin(0.00011 * clock + 1.4 * index));
    context.fillStyle = glow(context, x, y, 0.55 * width, color, opacity);
    context.fillRect(0, 0, width, height);
  });
}

function drawOrb({ context, width, height }: Frame, { x, y, r, hue }: HexOrb): void {
  context.fillStyle = glow(context, x, y, r, hue, 0.12);
  context.fillRect(0, 0, width, height);
}

function drawEmber(context: OffscreenCanvasRenderingContext2D, { x, y, life, hue, spark }: HexEmber): void {
  // A new ember stays at 0.7 until its life drops below that, then fades with it: a life of 0.4
  // gives an opacity of 0.4, and 0.18 for a spark's halo.
  const opacity = Math.min(0.7, life);
  if (spark) {
    context.fillStyle = glow(context, x, y, SPARK_RADIUS, hue, 0.45 * opacity);
    context.fillRect(x - SPARK_RADIUS, y - SPARK_RADIUS, 2 * SPARK_RADIUS, 2 * SPARK_RADIUS);
  }
  context.fillStyle = hexRgba(hue, opacity);
  context.beginPath();
  context.arc(x, y, EMBER_RADIUS, 0, 2 * Math.PI);
  context.fill();
}

interface Band {
  /** Pixels per millisecond. */
  pace: number;
  height: number;
  /** The distance above and below the canvas that the band travels, too. */
  margin: number;
  opacity: number;
}

function drawBand({ context, width, height, clock, accent }: Frame, band: Band): void {
  // The remainder makes the band start over. With a height of 300 and a margin of 80, `top` runs
  // from -80 up to 380, a way of 460 pixels, and then jumps back to -80.
  const top = ((band.pace * clock) % (height + 2 * band.margin)) - band.margin;
  const gradient = context.createLinearGradient(0, top, 0, top + band.height);
  gradient.addColorStop(0, hexRgba(accent, 0));
  gradient.addColorStop(0.5, hexRgba(accent, band.opacity));
  gradient.addColorStop(1, hexRgba(accent, 0));
  context.fillStyle = gradient;
  context.fillRect(0, top, width, band.height);
}

function glow(
  context: OffscreenCanvasRenderingContext2D,
  x: number,
  y: number,
  radius: number,
  color: string,
  opacity: number,
): CanvasGradient {
  const gradient = context.createRadialGradient(x, y, 0, x, y, radius);
  gradient.addColorStop(0, hexRgba(color, opacity));
  // Ends in the same colour at opacity 0, so that the filled rectangle shows no edge.
  gradient.addColorStop(1, hexRgba(color, 0));
  return gradient;
}
