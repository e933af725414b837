/*
 * Tests the matchmaking store with a fake socket and a scripted service. A test puts replies into
 * `answers`, starts a search and sends server events with `fakeConnection.tell`; `asked` and
 * `fakeConnection.sent` then show what the store requested and emitted. The store is shared by the
 * tests, so its state and these arrays are cleared before each one. The clock is fake, which makes
 * deadlines exact.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import type { QueueAnswer } from '#shared/api/matchmaking';
import { fakeConnection } from '../../core/testing/fake-connection';
import { useMatchmakingStore } from './matchmaking-store';

vi.mock('../../core/realtime/socket', async () => {
  const { fakeSocketModule } = await import('../../core/testing/fake-connection');
  return fakeSocketModule;
});
vi.mock('../../core/session/safety-consent', async (original) => ({
  ...(await original<object>()),
  hasSafetyConsent: () => true,
}));
/**
 * Vitest moves `vi.mock` above the imports, so the arrays that the mock uses must be created by
 * `vi.hoisted`.
 */
const { asked, answers } = vi.hoisted(() => ({
  asked: [] as unknown[][],
  answers: [] as (QueueAnswer | Promise<QueueAnswer>)[],
}));
vi.mock('../../core/realtime/ask-service', () => ({
  async askService(...question: unknown[]) {
    // Keeps the event and its payload. The third argument, which describes the answer's format, is
    // of no interest to the tests.
    asked.push(question.slice(0, 2));
    // With nothing scripted the answer is `{}`. It has no `error`, so the search goes on.
    return answers.shift() ?? {};
  },
}));

const { getState } = useMatchmakingStore;
const REQUEST = {
  playerId: 'ada',
  displayName: 'Ada',
  skillRating: 1200,
  queueType: 'CASUAL',
  selectionMode: 'random',
  roster: [],
} as const;
const search = () => getState().joinQueue({ ...REQUEST, roster: [] });

beforeEach(() => {
  vi.useFakeTimers();
  localStorage.clear();
  // Empties the arrays in place, because the mock keeps pushing to and shifting from the same
  // objects.
  asked.length = answers.length = fakeConnection.sent.length = 0;
  getState().reset();
  getState().setGameType('DICE_THRONE');
});

test('a search continues after an outage, but a proposed match is dropped', async () => {
  await search();
  fakeConnection.tell('matchmaking:pending', { matchId: 'm1', opponent: { displayName: 'Bea' } });
  // The event has no `confirmSeconds`, so the default of 20 seconds applies.
  expect(getState().pendingMatch).toMatchObject({ accepted: false, deadlineAt: Date.now() + 20_000 });
  getState().acceptMatch();
  // The proposal is already accepted at this point, so the second call must emit nothing.
  getState().acceptMatch();
  expect(fakeConnection.sent).toEqual([['matchmaking:accept', { matchId: 'm1' }]]);

  answers.push({ resumed: true });
  fakeConnection.setConnected(false);
  fakeConnection.setConnected(true);
  // This connect has no outage before it and must not cause a second `matchmaking:resume`.
  fakeConnection.setConnected(true);
  await vi.advanceTimersByTimeAsync(0);
  expect(asked.map(([event]) => event)).toEqual(['matchmaking:join', 'matchmaking:resume']);
  expect(getState()).toMatchObject({ status: 'searching', pendingMatch: null });

  answers.push({ resumed: false });
  fakeConnection.setConnected(false);
  fakeConnection.setConnected(true);
  await vi.advanceTimersByTimeAsync(0);
  expect(getState()).toMatchObject({ status: 'idle', error: 'Search stopped — search again' });
});

// In the second case the code leads to the age gate's own message, which replaces the service's
// text 'x'.
test.each<[QueueAnswer, string]>([
  [{ error: 'The queue is closed.' }, 'The queue is closed.'],
  [{ error: 'x', code: 'AGE_RESTRICTED' }, 'Webcam Play is for players 18 and older.'],
])('the refusal %j ends the search with the matching error', async (answer, error) => {
  answers.push(answer);
  await search();
  expect(getState()).toMatchObject({ status: 'idle', error });
});

test("only a refusal ends a search, and a late one doesn't end the next search", async () => {
  answers.push({});
  await search();
  fakeConnection.tell('matchmaking:status', { status: 'searching', queuePosition: 3 });
  expect(getState()).toMatchObject({ status: 'searching', queuePosition: 3, error: null });

  // Holds the first answer back until `refuse` is called, so that a second search can begin in the
  // meantime.
  let refuse = () => {};
  answers.push(
    new Promise((resolve) => {
      refuse = () => resolve({ error: 'The queue is closed.' });
    }),
  );
  const first = search();
  await vi.advanceTimersByTimeAsync(60_000);
  expect(getState().status).toBe('searching');
  getState().leaveQueue();
  // Gets the default answer and makes the first request outdated. The refusal that follows must
  // therefore change nothing.
  await search();
  refuse();
  await first;
  expect(getState()).toMatchObject({ status: 'searching', error: null });
});

test('late events don’t restart a search that was cancelled', async () => {
  await search();
  getState().leaveQueue();
  fakeConnection.tell('matchmaking:status', { status: 'searching', queuePosition: 1 });
  fakeConnection.tell('matchmaking:pending', { matchId: 'm1', opponent: { displayName: 'Bea' } });
  expect(getState()).toMatchObject({ status: 'cancelled', pendingMatch: null, error: null });
  // A cancellation with a notice gets through even after leaving, because it tells the player the
  // reason.
  fakeConnection.tell('matchmaking:status', { status: 'cancelled', notice: 'The queue is closed.' });
  expect(getState()).toMatchObject({ status: 'cancelled', error: 'The queue is closed.' });
});

test('each notice is visible for its full time', async () => {
  await search();
  const notice = (text: string) =>
    fakeConnection.tell('matchmaking:status', { status: 'searching', notice: text });
  notice('first');
  vi.advanceTimersByTime(3000);
  notice('second');
  // Now 6000 ms have passed since 'first', and its timer fires. It finds 'second' and leaves it
  // alone; the timer of 'second' fires at 9000 ms.
  vi.advanceTimersByTime(3000);
  expect(getState().queueNotice).toBe('second');
  vi.advanceTimersByTime(3000);
  expect(getState().queueNotice).toBeNull();
  fakeConnection.tell('matchmaking:status', { status: 'cancelled', notice: 'Too late.' });
  expect(getState()).toMatchObject({ status: 'cancelled', error: 'Too late.', queueNotice: null });
});

test('each game keeps its own last format', async () => {
  // The request's game and format take precedence over the store's and are the ones remembered, so
  // MTG comes back with `modern`.
  await getState().joinQueue({ ...REQUEST, roster: [], gameType: 'MTG', format: 'modern' });
  getState().setGameType('POKEMON_TCG');
  expect(getState().format).toBe('standard');
  getState().setGameType('MTG');
  expect(getState().format).toBe('modern');
});
