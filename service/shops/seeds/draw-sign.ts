import { type Color, encodePng } from '../../core/png';

interface Drawing {
  ground: Color;
  ink: Color;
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

const SQUARES = 9;

/** A shop's sign, once or as often as it fits, each of its squares so many pixels wide. */
export function drawSign(sign: Sign, width: number, height: number, pixels: number): Buffer {
  const { ground, ink, rows }: Drawing = SIGNS[sign];
  const square = (at: number) => Math.floor(at / pixels) % SQUARES;
  return encodePng(width, height, (x, y) => (rows[square(y)]?.[square(x)] === '#' ? ink : ground));
}
