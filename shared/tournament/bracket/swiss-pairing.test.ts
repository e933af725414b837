/*
 * Checks the Swiss pairing in two ways: random small tournaments are compared with a brute-force
 * list of all possible pairings, and a short table spells out which pairing wins in given
 * situations. Both go through a helper that numbers the played rounds and turns the result back
 * into plain pairs. The random test bounds the number of repeats but not which ones are chosen;
 * the table covers that choice.
 */
import { expect, test } from 'vitest';
import { fc } from '#shared/lib/testing/luck';
import { pairSwissRound } from './swiss-pairing';

/** Two opponents, or a player with a bye. */
type Pair = readonly [string, string | null];

/** Pairs the next round after these rounds have been played. */
function pairsOf(ranked: readonly string[], ...rounds: readonly Pair[][]): Pair[] {
  // A list's position gives its round number, starting at 1, so the first list is the one played
  // longest ago.
  const meetings = rounds.flatMap((pairs, index) =>
    pairs.map(([player1Id, player2Id]) => ({ round: index + 1, player1Id, player2Id })),
  );
  return pairSwissRound(ranked, meetings).map(({ p1, p2 }) => [p1, p2]);
}

/** All possible pairings; null stands for the bye and must come last. */
function allPairings([first, ...others]: readonly (string | null)[]): Pair[][] {
  // One empty pairing, not an empty list: with no result to extend, the flatMap of every caller
  // would come out empty.
  if (!first) return [[]];
  return others.flatMap((opponent) => {
    const left = others.filter((other) => other !== opponent);
    return allPairings(left).map((rest): Pair[] => [[first, opponent], ...rest]);
  });
}

test('there are never more repeated pairings or byes than necessary', () => {
  const rounds = fc.integer({ min: 1, max: 8 }).chain((count) => {
    const players = [...'abcdefgh'].slice(0, count);
    const seats = count % 2 === 0 ? players : [...players, null];
    const pairs = players.flatMap((a, index) => seats.slice(index + 1).map((b): Pair => [a, b]));
    // The minimum length equals the number of players, so the ranking is a full permutation, while
    // the meetings may be any subset of the pairs, byes included.
    return fc.record({
      ranked: fc.shuffledSubarray(players, { minLength: count }),
      pairings: fc.constant(allPairings(seats)),
      met: fc.shuffledSubarray(pairs),
    });
  });
  fc.assert(
    fc.property(rounds, ({ ranked, pairings, met }) => {
      // The order within a pair doesn't matter, and null matches a bye, so a second bye counts as
      // a repeat too.
      const hasMet = ([a, b]: Pair) => met.some((pair) => pair.includes(a) && pair.includes(b));
      const paired = pairsOf(ranked, met);
      const seated = paired.flat().filter((player) => player !== null);
      expect(seated.toSorted()).toEqual(ranked.toSorted());
      const repeatsOf = (pairing: readonly Pair[]) => pairing.filter(hasMet).length;
      expect(repeatsOf(paired)).toBe(Math.min(...pairings.map(repeatsOf)));
    }),
    { numRuns: 1000 },
  );
});

/** Reads "ab c" as a match of a and b, and a bye for c. */
function pairsIn(text: string): Pair[] {
  return text.split(' ').flatMap(([a, b = null]): Pair[] => (a ? [[a, b]] : []));
}

// In the last row each possible pairing repeats two matches. Their latest rounds are 3 for "ab
// cd", 4 for "ad bc" and 2 for "ac bd", so the last one wins.
test.each([
  ['neighbours meet, and the last sits out', 'abcde', [], 'ab cd e'],
  ['who sat out before leaves it to the next one up', 'abcde', ['e'], 'ab ce d'],
  ['once all have met, those of the first round meet again', 'abcd', ['ad bc', 'ab cd', 'ac bd'], 'ad bc'],
  ['nor does it matter who has left since', 'abcd', ['ae bc d', 'ac bd', 'ab cd', 'ad'], 'ac bd'],
])('%s', (_, ranked, rounds, pairs) => {
  expect(pairsOf([...ranked], ...rounds.map(pairsIn))).toEqual(pairsIn(pairs));
});
