/*
 * Checks the limits at which the cut and the number of Swiss rounds change, such as from 8 to 9
 * entrants.
 */
import { expect, test } from 'vitest';
import { resolveCutSize, resolveSwissRounds } from './stage-sizes';

test.each([
  [{ size: 2 }, 20, 4],
  [{ size: 5 }, 20, 8],
  [{ size: 100 }, 200, 64],
  [{ percent: 50 }, 7, 4],
  [{ percent: 50 }, 20, 8],
  [{ percent: 29 }, 50, 8],
  [{ percent: 1 }, 10, 2],
  [{ percent: 100 }, 200, 64],
  [undefined, 20, null],
])('a top cut of %j with %i players has %j places', (topCut, players, size) => {
  // Sizes go up to the next cut, but shares go down: 5 gives 8, while 29% of 50, about 14.5,
  // doesn't reach 16 and gives 8.
  expect(resolveCutSize({ topCut }, players)).toBe(size);
});

test.each([
  ['auto', 1, 8, 3],
  ['auto', 1, 9, 4],
  ['auto', 1, 33, 5],
  ['auto', 1, 65, 6],
  ['auto', 1, 129, 7],
  ['auto', 2, 32, 4],
  ['auto', 2, 33, 5],
  [6, 2, 200, 6],
] as const)(
  '%s Swiss rounds with teams of %i and %i entrants become %i',
  (swissRounds, teamSize, entrants, rounds) => {
    expect(resolveSwissRounds({ swissRounds, teamSize }, entrants)).toBe(rounds);
  },
);
