/*
 * Checks how players are dealt into groups and how a group's rounds are paired, first with fixed
 * examples, then for groups of 2 to 33.
 */
import { expect, test } from 'vitest';
import { fc } from '#shared/lib/testing/luck';
import { dealGroups, roundRobinRounds } from './groups';

test('players are dealt to the groups back and forth', () => {
  // The direction turns after each pass: 1 and 2 go forth, 3 and 4 back.
  expect(dealGroups([1, 2, 3, 4, 5, 6, 7, 8], 4)).toEqual([
    [1, 4, 5, 8],
    [2, 3, 6, 7],
  ]);
  expect(dealGroups([1, 2, 3], 4)).toEqual([[1, 2, 3]]);
  expect(dealGroups([1, 2, 3], 0)).toEqual([[1, 2, 3]]);
  // Three passes over three groups seat nine players; the tenth starts the way back, in the last
  // group.
  expect(dealGroups(Array.from({ length: 10 }, Number), 4).map((group) => group.length)).toEqual([3, 3, 4]);
});

test('the rounds of a group follow the circle method', () => {
  // A keeps its seat while the others rotate, so it meets D, C and B in turn.
  expect(roundRobinRounds(['A', 'B', 'C', 'D'])).toEqual([
    [
      { p1: 'A', p2: 'D' },
      { p1: 'B', p2: 'C' },
    ],
    [
      { p1: 'A', p2: 'C' },
      { p1: 'D', p2: 'B' },
    ],
    [
      { p1: 'A', p2: 'B' },
      { p1: 'C', p2: 'D' },
    ],
  ]);
  expect(roundRobinRounds(['A'])).toEqual([]);
});

test('in a group of any size each player plays at most once per round and meets everybody else once', () => {
  fc.assert(
    fc.property(fc.integer({ min: 2, max: 33 }), (count) => {
      const players = Array.from({ length: count }, (_, index) => index);
      const rounds = roundRobinRounds(players);
      for (const round of rounds) {
        // Without a p2 the player sits out, but is still listed in the round.
        const seated = round.flatMap(({ p1, p2 }) => (p2 === null ? [p1] : [p1, p2]));
        expect(seated.toSorted((a, b) => a - b)).toEqual(players);
      }
      // The smaller number comes first, so a rematch with swapped sides gives the same key.
      const met = rounds
        .flat()
        .flatMap(({ p1, p2 }) => (p2 === null ? [] : [`${Math.min(p1, p2)}-${Math.max(p1, p2)}`]));
      expect(new Set(met).size).toBe(met.length);
      expect(met).toHaveLength((count * (count - 1)) / 2);
    }),
  );
});
