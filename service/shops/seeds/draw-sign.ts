/*
 * Draws sample pictures for shops from small signs made of text, and returns them as PNG data.
 * Both drawing functions pass `encodePng` a callback that gives the colour for a pixel position.
 * They differ in how they turn that position into a square of the sign: one repeats the sign over
 * the whole area, the other places it once in the centre, over rays.
 */
import { type Color, encodePng } from '../../core/png';

interface Drawing {
  ground: Color;
  ink: Color;
  /**
   * A `#` is drawn in `ink`, any other character in `ground`.
   */
  rows: readonly string[];
}

const SIGNS = {
  lantern: {
    ground: [44, 31, 61],
    ink: [255, 196, 77],
    rows: [
      '....#....',
      '...#.#...',
      '..#####..',
      '..#...#..',
      '..#.#.#..',
      '..#.#.#..',
      '..#...#..',
      '..#####..',
      '.........',
    ],
  },
  pips: {
    ground: [20, 74, 84],
    ink: [236, 247, 240],
    rows: [
      '.........',
      '.##.##.##',
      '.##.##.##',
      '.........',
      '.##.##.##',
      '.##.##.##',
      '.........',
      '.##.##.##',
      '.##.##.##',
    ],
  },
  bishop: {
    ground: [92, 36, 36],
    ink: [244, 226, 200],
    rows: [
      '....#....',
      '...#.#...',
      '..##.##..',
      '..#.###..',
      '..#####..',
      '...###...',
      '...###...',
      '..#####..',
      '.........',
    ],
  },
} as const satisfies Record<string, Drawing>;

export type Sign = keyof typeof SIGNS;

/**
 * Has to match the number of rows and the length of each row in `SIGNS`.
 */
const SQUARES = 9;

/** Tiles the area with the shop's sign; each square of the sign is `pixels` wide. */
export function drawSign(sign: Sign, width: number, height: number, pixels: number): Buffer {
  const { ground, ink, rows }: Drawing = SIGNS[sign];
  // With squares 10 pixels wide, position 95 gives 9, and 9 % 9 = 0: the sign starts again.
  const square = (at: number) => Math.floor(at / pixels) % SQUARES;
  return encodePng(width, height, (x, y) => (rows[square(y)]?.[square(x)] === '#' ? ink : ground));
}

/**
 * Has to be even. The colours alternate, so with an odd number two rays of the same colour would
 * meet on the left, where the angle wraps round.
 */
const RAYS = 24;

/** A poster with the sign in its centre and a glow around it. */
export function drawPoster(sign: Sign, width: number, height: number): Buffer {
  const { ground, ink, rows }: Drawing = SIGNS[sign];
  // The 4 extra squares leave a margin of two above and below. A height of 1300 gives squares of
  // 100 pixels and a sign 900 high.
  const pixels = Math.floor(height / (SQUARES + 4));
  // Outside the sign the result is below 0 or above 8, where `rows` has no entry, so the pixel
  // becomes part of the rays. At height 1300, position 200 gives 0 and position 199 gives -1.
  const square = (at: number, length: number) => Math.floor((at - (length - SQUARES * pixels) / 2) / pixels);
  const lit = mixed(ground, ink, 0.16);
  return encodePng(width, height, (x, y) => {
    if (rows[square(y, height)]?.[square(x, width)] === '#') return ink;
    // Turns the angle around the centre into a number from 0 to 2. Directly to the right it is 1,
    // which falls in ray 12 of 24, an even one, so it gets `ground`.
    const turn = Math.atan2(y - height / 2, x - width / 2) / Math.PI + 1;
    return Math.floor((turn * RAYS) / 2) % 2 === 0 ? ground : lit;
  });
}

function mixed([red, green, blue]: Color, other: Color, share: number): Color {
  // A share of 0 gives `one` and 1 gives `two`. From 44 to 255 with 0.16 it is 44 + 33.76, rounded
  // to 78.
  const mix = (one: number, two: number) => Math.round(one + (two - one) * share);
  return [mix(red, other[0]), mix(green, other[1]), mix(blue, other[2])];
}
