/*
 * Tests the seeding of particles, their movement and what a frame paints, without a real canvas. A
 * fake context records the calls that matter, and the expected numbers follow from the presets and
 * the sizes passed in. Empty particle lists keep orbs and embers out of the records where only the
 * grid and bands count.
 */
import { expect, test } from 'vitest';
import { hexRgba } from './colors';
import { drawHexBackdrop } from './draw-hex-backdrop';
import { type HexEmber, type HexOrb, seedHexBackdrop } from './particles';
import { BACKDROP_PRESETS } from './presets';

const ACCENT = '#FF7A2E';

/** A canvas context that records what was filled and stroked. */
function recordingContext() {
  const rects: number[][] = [];
  const strokes: unknown[] = [];
  const context = {
    clearRect() {},
    beginPath() {},
    lineTo() {},
    closePath() {},
    arc() {},
    fill() {},
    strokeStyle: '',
    // Stores the style as it is at the moment of the call, because the grid sets a new one for
    // each cell.
    stroke: () => strokes.push(context.strokeStyle),
    fillRect: (...rect: number[]) => rects.push(rect),
    createRadialGradient: () => ({ addColorStop() {} }),
    createLinearGradient: () => ({ addColorStop() {} }),
  };
  return { context: context as unknown as OffscreenCanvasRenderingContext2D, rects, strokes };
}

// 300 / 34 rounds to 9, which the minimum raises to 10. 1000 / 34 gives 29, and half of that
// density gives 15.
test.each([
  ['arena', 300, 10],
  ['arena', 1000, 29],
  ['library', 1000, 15],
] as const)('the %s backdrop, %i pixels wide, has %i embers', (pillar, width, count) => {
  expect(seedHexBackdrop(width, 200, BACKDROP_PRESETS[pillar], ACCENT).embers).toHaveLength(count);
});

test('particles that leave the canvas enter again on the opposite side', () => {
  // One step takes the orb to 501, past 400 + 100, and the ember to -10.5, past the margin of 10.
  const orb: HexOrb = { x: 500, y: 50, dx: 1, dy: 0, r: 100, hue: ACCENT };
  const ember: HexEmber = { x: 20, y: -9.5, life: 1, speed: 1, hue: ACCENT, spark: false };
  const burntOut: HexEmber = { ...ember, y: 50, life: 0.002 };
  const { context } = recordingContext();
  const state = { orbs: [orb], embers: [ember, burntOut] };
  drawHexBackdrop(context, 400, 100, 0, BACKDROP_PRESETS.arena, ACCENT, state);
  expect(orb).toMatchObject({ x: -100, y: 50 });
  for (const { y, life } of [ember, burntOut]) {
    expect(y).toBe(110);
    expect(life).toBeGreaterThanOrEqual(0.5);
  }
});

test('a frame strokes every cell of the grid and ends with the bands of its preset', () => {
  const nothing = { orbs: [], embers: [] };
  const arena = recordingContext();
  drawHexBackdrop(arena.context, 1200, 300, 0, BACKDROP_PRESETS.arena, ACCENT, nothing);
  // 32 columns (-1 to 30) times 12 rows (-1 to 10).
  expect(arena.strokes).toHaveLength(384);
  // The first two rectangles are the aurora's glows.
  expect(arena.rects.slice(2)).toEqual([[0, -80, 1200, 88]]);

  const colosseum = recordingContext();
  drawHexBackdrop(colosseum.context, 1200, 300, 1000, BACKDROP_PRESETS.colosseum, ACCENT, nothing);
  // The speed of 0.9 turns 1000 ms into a clock of 900, so the bands have moved by 0.03 × 900 = 27
  // and 0.09 × 900 = 81 pixels.
  const tops = colosseum.rects.slice(2).map(([, top]) => top);
  expect(tops).toEqual([expect.closeTo(27 - 80), expect.closeTo(81 - 40)]);
});

test('hexRgba adds the opacity to a colour', () => {
  expect(hexRgba('#1FEAff', 0.5)).toBe('rgba(31,234,255,0.5)');
});
