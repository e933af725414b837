/*
 * Checks how players are ranked after Swiss rounds, first the computed columns and then the order
 * of tied players. `player` and `won` build the smallest input that a case needs, and `order`
 * reduces the rows to their ids. The cases with fixed players pin exact numbers, while the last
 * one feeds random results through every column and compares two rankings of the same data.
 */
import { expect, test } from 'vitest';
import { fc } from '#shared/lib/testing/luck';
import { TIEBREAKERS, type Tiebreaker } from '#shared/tournament/formats/format-config';
import { rankStandings, type StandingsMatch, type StandingsPlayer } from './swiss-standings';

function player(id: string, wins = 0, more: Partial<StandingsPlayer> = {}): StandingsPlayer {
  return { id, wins, draws: 0, opponents: [], ...more };
}

/**
 * The winner is the second player here, so taking the first one for the winner would turn every
 * result round.
 */
function won(winnerId: string, loserId: string): StandingsMatch {
  return { player1Id: loserId, player2Id: winnerId, winnerId, isDraw: false };
}

const order = (players: StandingsPlayer[], matches: StandingsMatch[], keys: Tiebreaker[]) =>
  rankStandings(players, matches, keys).map(({ id }) => id);

test('points follow from wins and draws, and each rank is given once', () => {
  // Ann's stored 7 points are ignored because she is ranked: 3 × 2 wins = 6. That ties her with
  // Cat, and the list puts her first. Bob's draw makes 3 × 2 + 1 = 7.
  const players = [player('ann', 2, { matchPoints: 7 }), player('bob', 2, { draws: 1 }), player('cat', 2)];
  expect(rankStandings(players, [], []).map(({ id, rank, matchPoints }) => [id, rank, matchPoints])).toEqual([
    ['bob', 1, 7],
    ['ann', 2, 6],
    ['cat', 3, 6],
  ]);
});

test("players who have left aren't ranked, but still count for their opponents' Buchholz score", () => {
  // Ann gets 4 from "gone" and 1 from "new", which makes 5. "early" has no stored points and
  // "nobody" isn't in the list, so both are skipped; the 3 wins of "early" don't count either.
  const players = [
    player('ann', 1, { opponents: ['gone', 'early', 'new', 'nobody'] }),
    player('gone', 3, { dropped: true, matchPoints: 4 }),
    player('early', 3, { dropped: true }),
    player('new', 0, { approved: false, matchPoints: 1 }),
  ];
  expect(rankStandings(players, [], [])).toMatchObject([{ id: 'ann', buchholz: 5 }]);
});

test('the median Buchholz score ignores the best and worst of at least three opponents', () => {
  // These are worth 9, 3 and 6 points. Three opponents sum to 18, and 18 − 9 − 3 leaves 6; with
  // two, nothing is dropped from 12. Nine wins keep "me" in the first row, which is the one read.
  const field = [player('a', 3), player('b', 1), player('c', 2)];
  const [three, two] = [
    ['a', 'b', 'c'],
    ['a', 'b'],
  ].map((opponents) => rankStandings([player('me', 9, { opponents }), ...field], [], [])[0]);
  expect(three).toMatchObject({ buchholz: 18, medianBuchholz: 6 });
  expect(two).toMatchObject({ buchholz: 12, medianBuchholz: 12 });
});

test('the health difference is summed over all games, or taken from the match if it has none', () => {
  const game = (player1HealthRemaining?: number, player2HealthRemaining?: number) => ({
    player1HealthRemaining,
    player2HealthRemaining,
  });
  const between = { player1Id: 'ann', player2Id: 'bob' };
  // For Ann the first match gives 10 − 0 and 0 − 4, so 6, and its own 50 is ignored because it has
  // games. The second adds 1 from the match itself, the third 0, and the bye with 99 is left out.
  const matches = [
    { ...between, games: [game(10, 0), game(undefined, 4)], ...game(50, 0) },
    { ...between, games: [], ...game(1, 0) },
    { ...between },
    { player1Id: 'ann', player2Id: null, ...game(99, 0) },
  ];
  const diffs = rankStandings([player('ann'), player('bob')], matches, []).map(
    ({ healthDiff }) => healthDiff,
  );
  expect(diffs).toEqual([7, -7]);
});

test('head-to-head only counts matches between players who are still tied', () => {
  const [ann, bob, cat, dan] = ['ann', 'bob', 'cat', 'dan'].map((id) => player(id, 2));
  if (!ann || !bob || !cat || !dan) throw new Error('no players');
  // Dan has beaten none of the others, and those three have each beaten one another.
  const circle = [
    won('ann', 'bob'),
    won('bob', 'cat'),
    won('cat', 'ann'),
    won('cat', 'dan'),
    won('ann', 'dan'),
  ];
  // Cat and Ann both have 6 points from these matches, Bob 3 and Dan 0. Each key is used once, so
  // Cat's win over Ann isn't looked at again: Cat is first because the list has her first.
  expect(order([dan, bob, cat, ann], circle, ['h2h'])).toEqual(['cat', 'ann', 'bob', 'dan']);

  // Without Dan each of the three has one win, so head-to-head ties them at 3 and Buchholz
  // decides: Bob has 15 from "strong", the others 0.
  const withOpponent = { ...bob, opponents: ['strong'] };
  const field = [cat, withOpponent, ann, player('strong', 5)];
  expect(order(field, circle, ['h2h', 'buchholz'])).toEqual(['strong', 'bob', 'cat', 'ann']);
  // Buchholz puts Bob first, so only the match between the other two counts.
  expect(order([ann, cat, withOpponent, player('strong', 5)], circle, ['buchholz', 'h2h'])).toEqual([
    'strong',
    'bob',
    'cat',
    'ann',
  ]);
});

test('after a drawn match the next tiebreaker decides, and finally the order of the list', () => {
  const drawn = { player1Id: 'ann', player2Id: 'bob', winnerId: null, isDraw: true };
  const players = [player('ann', 1, { draws: 3 }), player('bob', 2), player('cat', 2)];
  // The draw gives Ann and Bob a point each and Cat none, so Cat is last in spite of her two wins.
  // Only then do wins part the other two, 2 against 1.
  expect(order(players, [drawn], ['h2h', 'wins'])).toEqual(['bob', 'ann', 'cat']);
  expect(order(players, [drawn], ['h2h'])).toEqual(['ann', 'bob', 'cat']);
});

test("standings don't depend on the order of the results", () => {
  const ids = ['a', 'b', 'c', 'd', 'e', 'f', 'g'];
  const id = fc.constantFrom(...ids);
  const health = fc.integer({ min: 0, max: 50 });
  // Odd records are welcome: a player may meet themselves, and the winner may be someone who
  // didn't play.
  const match = fc.record({
    player1Id: id,
    player2Id: fc.option(id),
    winnerId: fc.option(id),
    isDraw: fc.boolean(),
    player1HealthRemaining: health,
    player2HealthRemaining: health,
  });
  const players = fc.tuple(
    ...ids.map((own) =>
      fc.record({
        id: fc.constant(own),
        wins: fc.integer({ min: 0, max: 2 }),
        draws: fc.integer({ min: 0, max: 1 }),
        opponents: fc.uniqueArray(id),
      }),
    ),
  );
  // The minimum length equals the full length, so the second list has the same matches in another
  // order and loses none.
  const results = fc
    .array(match)
    .chain((matches) =>
      fc.tuple(fc.constant(matches), fc.shuffledSubarray(matches, { minLength: matches.length })),
    );
  const keys = fc.shuffledSubarray([...TIEBREAKERS]);
  fc.assert(
    fc.property(players, results, keys, (field, [matches, shuffled], tiebreakers) => {
      // The players themselves stay in place, since their order in the list is the last tiebreaker
      // and may change the ranks.
      const turned = field.map((entry) => ({ ...entry, opponents: entry.opponents.toReversed() }));
      expect(rankStandings(turned, shuffled, tiebreakers)).toEqual(
        rankStandings(field, matches, tiebreakers),
      );
    }),
  );
});
