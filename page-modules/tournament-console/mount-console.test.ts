/*
 * Tests the console from the outside: mounting, switching views, polling, and what it offers after
 * failed requests. `AT_T1` opens it directly at the tournament that the request `T1` answers for.
 * Where a test passes a function as the answer, it can change `answer` between requests, and faked
 * timers let it skip the time between polls.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import type { Answer } from '#modules/kit/frame/testing/fake-host';
import { tournamentConsole } from './mount-console';
import { mountedConsole } from './testing/mounted-console';
import { sampleTournament } from './testing/sample-tournament';

const T1 = 'GET /tournament/tournaments/t1';
const AT_T1 = { initial: { view: 'console', tournamentId: 't1' } } as const;

beforeEach(() => void vi.useFakeTimers());
afterEach(() => void vi.useRealTimers());

// The missing element throws at once, while a missing API shows up only as the errors of the two
// list sections.
test('mounting throws without an element, and shows errors without an API', async () => {
  expect(() => tournamentConsole.mount(null)).toThrow('tournamentConsole.mount requires an element');
  const { text } = await mountedConsole({}, { api: undefined });
  expect(text()).toContain('Could not load the tournaments you are playing in.');
  expect(text()).toContain('Could not load your tournaments.');
});

test('opening a tournament from the list calls `navigate`', async () => {
  const navigate = vi.fn();
  const { text, press } = await mountedConsole(
    { 'GET /tournament/mine': [{ id: 't1', name: 'Cup' }], [T1]: sampleTournament({ name: 'Cup' }) },
    { navigate },
  );
  await press('open-tournament');
  // The host is told once, with the id. The next check shows that the console also switches its
  // view by itself.
  expect(navigate.mock.calls).toEqual([['console', 't1']]);
  expect(text()).toContain('Status: Registration open');
});

// The first load and the polls after 5 and 10 seconds make three requests. The 20 seconds after
// unmounting would have room for four more, so the count shows that polling has stopped.
test('polls every five seconds, keeps the last record after an error, and stops when unmounted', async () => {
  let answer: Answer = sampleTournament({ status: 'active', currentRound: 1 });
  const { text, requests, unmount } = await mountedConsole({ [T1]: () => answer }, AT_T1);
  answer = sampleTournament({ status: 'active', currentRound: 2 });
  await vi.advanceTimersByTimeAsync(5000);
  expect(text()).toContain('Round 2');
  answer = 500;
  await vi.advanceTimersByTimeAsync(5000);
  expect(text()).toContain('Round 2');
  unmount();
  await vi.advanceTimersByTimeAsync(20_000);
  expect(requests).toHaveLength(3);
});

// A 500 may pass, so the viewer can try the same request again.
test('a tournament that failed to load can be reloaded', async () => {
  let answer: Answer = 500;
  const { text, press } = await mountedConsole({ [T1]: () => answer }, AT_T1);
  expect(text()).toContain('Could not load tournament');
  answer = sampleTournament();
  await press('reload');
  expect(text()).toContain('Paper Crown Open');
});

// Unlike a 500, a 404 must not offer a retry. `navigate` gets `list` as its single argument,
// because no id is passed along when there is none.
test('a deleted tournament offers a way back to the list instead of a retry', async () => {
  const navigate = vi.fn();
  const { text, press } = await mountedConsole({ [T1]: 404 }, { ...AT_T1, navigate });
  expect(text()).not.toContain('Try again');
  await press('leave');
  expect(navigate.mock.calls).toEqual([['list']]);
  expect(text()).toContain('Hosting');
});
