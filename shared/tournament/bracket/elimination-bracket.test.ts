/*
 * Follows single-elimination brackets from the seeding through each round to the final places.
 * Fixed examples pin down exact orders, while the property tests vary the number of players and
 * the results to check rules that hold for any size. The helpers decide matches in the latest
 * round only, since `advanceBracket` ignores results for other rounds. Players are named after
 * their seed, so the better one can be read from the names.
 */
import { expect, test } from 'vitest';
import { fc } from '#shared/lib/testing/luck';
import {
  advanceBracket,
  bracketFinish,
  type EliminationBracket,
  matchKey,
  seedOrder,
  singleElimBracket,
  topCutSeeds,
} from './elimination-bracket';

const playersOf = (count: number) => Array.from({ length: count }, (_, index) => `seed ${index + 1}`);

/** Plays the latest round; `pick` returns the winner of each match. */
function playRound(
  bracket: EliminationBracket,
  pick: (p1: string, p2: string) => string,
): EliminationBracket {
  const round = bracket.rounds.length - 1;
  // Byes are skipped: they have their winner from the start.
  const winners = (bracket.rounds[round] ?? []).flatMap(({ slot, p1, p2 }) =>
    p1 && p2 ? [[matchKey(round, slot), pick(p1, p2)] as const] : [],
  );
  return advanceBracket(bracket, Object.fromEntries(winners));
}

function playAll(bracket: EliminationBracket, pick: (p1: string, p2: string) => string): EliminationBracket {
  let played = bracket;
  // Halving the size gives one pass per round: 8, 4 and 2 are the three rounds of a bracket of
  // eight.
  for (let round = bracket.size; round > 1; round /= 2) played = playRound(played, pick);
  return played;
}

const seedOf = (player: string) => Number(player.slice('seed '.length));
const betterSeed = (a: string, b: string) => (seedOf(a) < seedOf(b) ? a : b);

test('the best seeds meet as late as possible', () => {
  expect(seedOrder(1)).toEqual([1]);
  // Grows from [1] to [1, 2], then with a pair sum of 5 to [1, 4, 2, 3], and with a pair sum of 9
  // to this order.
  expect(seedOrder(8)).toEqual([1, 8, 4, 5, 2, 7, 3, 6]);
  expect(seedOrder(16)).toEqual([1, 16, 8, 9, 4, 13, 5, 12, 2, 15, 7, 10, 3, 14, 6, 11]);
});

test('an impossible bracket size is an error', () => {
  expect(() => seedOrder(0)).toThrow('seedOrder: size must be at least 1, got 0');
  expect(() => seedOrder(6)).toThrow('seedOrder: size must be a power of 2, got 6');
  expect(() => singleElimBracket(['a'])).toThrow('singleElimBracket: need at least 2 players, got 1');
});

test('a bracket of any size contains each player once, and only the best seeds have byes', () => {
  fc.assert(
    fc.property(fc.integer({ min: 2, max: 300 }), (count) => {
      const players = playersOf(count);
      const { size, rounds } = singleElimBracket(players);
      const [firstRound = []] = rounds;
      const seated = firstRound.flatMap(({ p1, p2 }) => [p1, p2]).filter((player) => player !== null);
      // The better seed of a pair comes first and more than half of the seats are taken, so an
      // empty seat is always p2.
      const byes = firstRound.filter(({ p2 }) => p2 === null);

      expect(firstRound).toHaveLength(size / 2);
      expect(seated.toSorted()).toEqual(players.toSorted());
      // Five players in a bracket of eight leave 3 seats empty, so seeds 1 to 3 go through without
      // a match.
      expect(byes.map(({ winnerId }) => winnerId).toSorted()).toEqual(
        players.slice(0, size - count).toSorted(),
      );
      expect(firstRound.filter(({ winnerId }) => winnerId)).toEqual(byes);
    }),
  );
});

test('whatever the results, each player gets one place, and both finalists are unbeaten', () => {
  fc.assert(
    fc.property(fc.integer({ min: 2, max: 70 }), fc.infiniteStream(fc.boolean()), (count, luck) => {
      const players = playersOf(count);
      // The number of matches depends on the number of players, so the coin flips come from an
      // endless stream.
      const played = playAll(singleElimBracket(players), (a, b) => (luck.next().value ? a : b));
      const finish = bracketFinish(played);

      expect(finish.map(({ playerId }) => playerId).toSorted()).toEqual(players.toSorted());
      expect(finish.slice(0, 2).map(({ place }) => place)).toEqual([1, 2]);
      expect(played.rounds.at(-1)).toHaveLength(1);
      // The final has a single winner, so no further round is added.
      expect(advanceBracket(played, {})).toEqual(played);
    }),
  );
});

test('if the better seed always wins, the places follow the seeds', () => {
  const finish = bracketFinish(playAll(singleElimBracket(playersOf(16)), betterSeed));
  // With 4 rounds, the losers of round 0 share place 2 ** 3 + 1 = 9, those of round 1 place 5 and
  // those of round 2 place 3.
  expect(finish.map(({ place }) => place)).toEqual([1, 2, 3, 3, 5, 5, 5, 5, ...Array(8).fill(9)]);
  expect(finish.slice(0, 2).map(({ playerId }) => playerId)).toEqual(['seed 1', 'seed 2']);
});

test('the next round is only built after the previous one is decided by its own players', () => {
  const fresh = singleElimBracket(['a', 'b', 'c', 'd']);
  // The pairs are a–d and b–c. So "a" can't win match 0-1, and round 1 doesn't exist yet; both
  // entries are ignored.
  const half = advanceBracket(fresh, { '0-0': 'a', '0-1': 'a', '1-0': 'a' });
  expect(half.rounds).toHaveLength(1);
  expect(half.rounds[0]?.map(({ winnerId }) => winnerId)).toEqual(['a', null]);
  // Matches are copied, so the bracket passed in stays as it was.
  expect(fresh.rounds[0]?.[0]?.winnerId).toBeNull();
  // Only d is out so far. The winner of a match is listed only after the final.
  expect(bracketFinish(half)).toEqual([{ playerId: 'd', finishRound: 0, place: 3 }]);

  // Match 0-0 is already decided, so "d" doesn't replace "a".
  const full = advanceBracket(half, { '0-0': 'd', '0-1': 'c' });
  expect(full.rounds[1]).toEqual([{ slot: 0, p1: 'a', p2: 'c', winnerId: null }]);
});

test('a top cut has at most as many players as there are', () => {
  const rows = [{ playerId: 'a' }, { playerId: 'b' }];
  expect(topCutSeeds(rows, 1)).toEqual(['a']);
  expect(topCutSeeds(rows, 8)).toEqual(['a', 'b']);
});
