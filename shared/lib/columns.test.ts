/*
 * Checks that balanceColumns gives each group to the shorter column, and to the left one on a tie,
 * even for no groups, a negative count or rows of 0 tiles.
 */
import { expect, test } from 'vitest';
import { balanceColumns } from './columns';

const groups = (...counts: number[]) => counts.map((count) => ({ count }));

test.each([
  { counts: [8, 1, 1], options: {}, columns: [[8], [1, 1]] },
  { counts: [], options: {}, columns: [[], []] },
  {
    counts: [4, 2, 1, 9],
    options: { tilesPerRow: 0 },
    columns: [
      [4, 9],
      [2, 1],
    ],
  },
  { counts: [-5, 1, 1], options: {}, columns: [[-5, 1], [1]] },
])('groups of the sizes $counts are distributed as $columns', ({ counts, options, columns }) => {
  expect(balanceColumns(groups(...counts), options)).toEqual(columns.map((column) => groups(...column)));
});
