/*
 * Tests how the hero tier store shows votes before the service answers and corrects them
 * afterwards. begin signs in a player, sets the service's answers and loads the tiers, which has
 * to happen first because voting does nothing without a payload. The tests then compare shown(), a
 * digest of the state.
 */
import { beforeEach, expect, test } from 'vitest';
import { emptyTierCounts, type HeroTier } from '#shared/codex/hero-tiers';
import { useAuthStore } from '../../core/session/auth-store';
import { beginSession } from '../../core/session/session';
import { fakeService, refusal } from '../../core/testing/fake-service';
import { useHeroTierStore } from './hero-tier-store';

const MONK = '/api/hero-tiers/monk';
const UNSAVED = "Couldn't save your vote. Try again.";

const monk = (votes: number) => ({
  slug: 'monk',
  community: { tier: 'B', votes, distribution: emptyTierCounts() },
  winRate: null,
  games: 3,
});
const saved = (mine: HeroTier | null, votes = 1) => ({ hero: monk(votes), mine });

const store = useHeroTierStore.getState;
const shown = () => {
  const { payload, voteError, unverified } = store();
  return { mine: payload?.mine.monk, votes: payload?.heroes[0]?.community.votes, voteError, unverified };
};

/** Signs in a player who has given the monk this tier. */
async function begin(vote: HeroTier | null, answers: Parameters<typeof fakeService>[0] = {}) {
  beginSession({ token: 't1', playerId: 'p1', remember: false });
  const payload = { heroes: [monk(0)], mine: vote ? { monk: vote } : {}, minGames: 30 };
  // The test's own answers come last, so they can replace even the one for loading.
  const requests = fakeService({ 'GET /api/hero-tiers': payload, ...answers });
  await store().load();
  return requests;
}

// The store reacts only when this changes to true, so each test must start from an unverified
// state.
beforeEach(() => useAuthStore.setState({ emailVerified: null }));

test('a vote is shown immediately and updated by the answer, and so is its removal', async () => {
  const requests = await begin(null, {
    [`PUT ${MONK}`]: saved('A', 8),
    [`DELETE ${MONK}`]: saved(null, 7),
  });
  const voting = store().vote('monk', 'A');
  // Checked before the answer arrives: the vote is already shown, but the community's count is
  // still the loaded 0.
  expect(shown()).toMatchObject({ mine: 'A', votes: 0 });
  await voting;
  expect(shown()).toMatchObject({ mine: 'A', votes: 8 });
  await store().clear('monk');
  expect(shown()).toMatchObject({ mine: undefined, votes: 7 });
  await store().load();
  // The second load sends no request because the payload is already there.
  expect(requests.map(({ call }) => call)).toEqual(['GET /api/hero-tiers', `PUT ${MONK}`, `DELETE ${MONK}`]);
});

test('the last of several votes counts, in whatever order the answers arrive', async () => {
  const answers: ((answer: object) => void)[] = [];
  // Each request stays pending until the test calls its resolve function, which allows answering
  // in reverse order.
  await begin(null, { [`PUT ${MONK}`]: () => new Promise<object>((resolve) => answers.push(resolve)) });
  const votes = [store().vote('monk', 'A'), store().vote('monk', 'B')];
  const [answerFirst, answerLast] = answers;
  answerLast?.(saved('B', 2));
  await votes[1];
  // This answer belongs to change 1 while the latest is 2, so it must not alter what is shown.
  answerFirst?.(saved('A', 1));
  await votes[0];
  expect(shown()).toMatchObject({ mine: 'B', votes: 2 });
});

test.each([null, 'C'] as const)('after failed votes the last confirmed one is shown: %s', async (vote) => {
  await begin(vote, { [`PUT ${MONK}`]: refusal(500) });
  // The second vote starts while S is shown. Restoring the previously shown vote would leave S, so
  // the store has to return to the confirmed one.
  await Promise.all([store().vote('monk', 'S'), store().vote('monk', 'A')]);
  expect(shown()).toMatchObject({ mine: vote ?? undefined, voteError: UNSAVED });
  await Promise.all([store().vote('monk', 'S'), store().clear('monk')]);
  expect(shown()).toMatchObject({ mine: vote ?? undefined, voteError: UNSAVED });
});

test('without a verified e-mail address voting is disabled, until it is verified', async () => {
  await begin(null, { [`PUT ${MONK}`]: refusal(403, { error: 'No', code: 'EMAIL_UNVERIFIED' }) });
  await store().vote('monk', 'S');
  // The vote is taken back as after other failures, but the flag takes the place of the error
  // message.
  expect(shown()).toMatchObject({ mine: undefined, voteError: null, unverified: true });
  useAuthStore.setState({ emailVerified: true });
  // The store's subscription to the auth store clears the flag without another vote.
  expect(shown().unverified).toBe(false);
});

test('an error is set if loading fails, and loading can be repeated', async () => {
  await begin(null, { 'GET /api/hero-tiers': refusal(500) });
  expect(store()).toMatchObject({ payload: null, loading: false, error: 'Failed to load hero tiers' });
  fakeService({ 'GET /api/hero-tiers': { heroes: [monk(0)], mine: { monk: 'D' } } });
  // Works without force, because the failed load left the payload null.
  await store().load();
  expect(store()).toMatchObject({ error: null, payload: { mine: { monk: 'D' } } });
});
