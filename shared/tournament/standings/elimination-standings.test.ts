/*
 * Checks the standings of one six-player bracket as it is played out; `ranked` joins id and place,
 * so a bare id is a player who is still in.
 */
import { expect, test } from 'vitest';
import { advanceBracket, singleElimBracket } from '#shared/tournament/bracket/elimination-bracket';
import { eliminationStandings } from './elimination-standings';

const seeds = ['a', 'b', 'c', 'd', 'e', 'f'];
const rows = seeds.map((playerId) => ({ playerId }));
const fresh = singleElimBracket(seeds);

const ranked = (bracket: typeof fresh) =>
  eliminationStandings(bracket, rows).map(({ playerId, place }) => `${playerId}${place ?? ''}`);

test('players who are still in the bracket are ranked above eliminated ones', () => {
  expect(ranked(fresh)).toEqual(seeds);
  // A and B have no opponent in the first round, so only slots 1 and 3 need a winner.
  const semifinals = advanceBracket(fresh, { '0-1': 'e', '0-3': 'f' });
  expect(ranked(semifinals)).toEqual(['a', 'b', 'e', 'f', 'c5', 'd5']);
  const final = advanceBracket(semifinals, { '1-0': 'e', '1-1': 'f' });
  expect(ranked(advanceBracket(final, { '2-0': 'f' }))).toEqual(['f1', 'e2', 'a3', 'b3', 'c5', 'd5']);
  // C and D share place 5, but ranks are never shared: D is the lower seed and gets 6.
  expect(eliminationStandings(final, rows).at(-1)).toEqual({
    playerId: 'd',
    place: 5,
    finishRound: 0,
    alive: false,
    rank: 6,
  });
});

// A, D, E and C all count as equally unseeded, so they keep their order in the bracket.
test('players without a seed are ranked last', () => {
  expect(
    eliminationStandings(fresh, [{ playerId: 'f' }, { playerId: 'b' }]).map(({ playerId }) => playerId),
  ).toEqual(['f', 'b', 'a', 'd', 'e', 'c']);
});
