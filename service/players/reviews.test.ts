/*
 * Checks who may review whom: the test adds one match between two of three signed-in players and
 * then sends reviews that break one rule at a time. The valid reviews come last.
 */
import { expect, test } from 'vitest';
import { matchBook } from '../matches/match-book';
import { playedMatch } from '../matches/testing/played-matches';
import { signInAs, startTestService } from '../testing/visitors';

test('players can review an opponent once, after a match that they played together', async () => {
  const service = await startTestService();
  const [ada, bea, eve] = ['JuniperVale', 'MarloTinderbox', 'NewtAtDawn'].map((name) =>
    signInAs(service, name),
  );
  // The names are fixed, so this just narrows the types from possibly undefined.
  if (!ada || !bea || !eve) throw new Error('Three players must be signed in');
  service.use(matchBook).add(playedMatch('g1', [ada.player, bea.player]));
  const ratings = { sportsmanship: 5, attitude: 4, knowledge: 3, reliability: 1 };
  const review = async ({ call }: typeof ada, reviewed: typeof ada, changes: object = {}) => {
    // The changes are spread last, so they can replace a valid score or add a field.
    const body = { gameId: 'g1', reviewedId: reviewed.player.id, ...ratings, ...changes };
    return (await call('POST /api/reviews', body)).status;
  };

  // Scores are whole numbers from 1. The refused attempts must not use up the one review, which is
  // accepted at the end.
  expect(await review(ada, bea, { reliability: 0 })).toBe(400);
  expect(await review(ada, bea, { attitude: 2.5 })).toBe(400);
  expect(await review(ada, ada)).toBe(404);
  expect(await review(ada, eve)).toBe(403);
  // The reviewer is always the signed-in player, even if the request names another.
  expect(await review(eve, bea, { reviewerId: ada.player.id })).toBe(403);
  // The requests run in order. The limit applies to each reviewer, so the second player can still
  // answer after the first one's repeat is refused.
  expect([await review(ada, bea), await review(ada, bea), await review(bea, ada)]).toEqual([201, 409, 201]);
});
