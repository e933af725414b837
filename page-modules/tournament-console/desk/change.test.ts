/*
 * Tests handlers made by `change` on a desk whose requests get their answers from the test. They
 * share one handler, `setSeeds`, whose seed selects the path: a negative one is refused before
 * sending, 0 asks a question first and a positive one is sent at once. Late answers let a test
 * decide when a request finishes, so that it can check the state in between.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { isBusy, outcome } from '#modules/kit/frame/changes';
import { lateAnswer, settled } from '#modules/kit/frame/testing/fake-host';
import { deskWith } from '#modules/tournament-console/testing/desk-with';
import { sampleTournament } from '#modules/tournament-console/testing/sample-tournament';
import { change } from './change';
import type { Desk } from './desk';

const RECORD = 'GET /tournament/tournaments/t1';
const SEED = 'POST /tournament/tournaments/t1/seed';

beforeEach(() => void vi.useFakeTimers());
afterEach(() => void vi.useRealTimers());

const setSeeds = change<{ seed: number }>({
  place: 'seeds',
  ask: ({ seed }) => (seed === 0 ? { message: 'Reset all seeds?', yes: 'Reset' } : null),
  send: ({ seed }, desk) => (seed < 0 ? 'Seeds begin at 1.' : desk.api('POST', '/seed', { seed })),
  failure: 'Could not update seeding.',
  done: () => 'Saved.',
});

const said = (desk: Desk) => outcome(desk, 'seeds')?.toString() ?? '';

test('a change is ignored while another one runs, and its result is shown before the tournament has reloaded', async () => {
  const [saved, record] = [lateAnswer(), lateAnswer()];
  const { desk, requests } = deskWith({ [SEED]: saved.answer, [RECORD]: record.answer });
  // Only the first call gets through. The repeated seed 1 and the different seed 2 are both
  // dropped, so a single POST is expected below.
  for (const seed of [1, 1, 2]) void setSeeds({ seed }, desk);
  expect(isBusy(desk, 'seeds')).toBe(true);
  await saved.come({});
  expect(requests).toEqual([SEED, RECORD]);
  // The reload is still unanswered here: the change stops being busy once it is saved, not once
  // the new record is there.
  expect(isBusy(desk, 'seeds')).toBe(false);
  expect(said(desk)).toContain('Saved.');
  await record.come(sampleTournament({ name: 'Seeded' }));
  expect(desk.tournament.name).toBe('Seeded');
});

// The third value is the fake answer, where 0 means that none came. The last one counts requests:
// a failed change isn't followed by a reload, hence 1 and not 2.
test.each([
  ['an invalid change shows its error and isn’t sent', -1, 0, 'Seeds begin at 1.', 0],
  ['a change without an answer shows an error', 1, 0, 'Could not update seeding.', 1],
])('%s', async (_, seed, answer, text, sent) => {
  const { desk, requests } = deskWith({ [SEED]: answer });
  await Promise.all([setSeeds({ seed }, desk), settled()]);
  expect(said(desk)).toContain(text);
  expect(requests).toHaveLength(sent);
});

test('a change with a question is sent only after "yes"', async () => {
  const { desk, requests } = deskWith({ [SEED]: {} });
  for (const answer of ['no', 'yes']) {
    void setSeeds({ seed: 0 }, desk);
    document.querySelector<HTMLElement>(`[data-confirm="${answer}"]`)?.click();
    await settled();
  }
  // The "no" round adds nothing. Both requests, the change and the reload after it, come from the
  // "yes" round.
  expect(requests).toEqual([SEED, RECORD]);
});

test('an older answer doesn’t overwrite a newer record', async () => {
  const answers = [lateAnswer(), lateAnswer()];
  let asked = 0;
  // Hands out the answers in the order of the requests, so the second `refresh` gets `answers[1]`,
  // which arrives first.
  const { desk } = deskWith({ [RECORD]: () => answers[asked++]?.answer() ?? 500 });
  void desk.refresh();
  void desk.refresh();
  await answers[1]?.come(sampleTournament({ name: 'Newer' }));
  await answers[0]?.come(sampleTournament({ name: 'Older' }));
  expect(desk.tournament.name).toBe('Newer');
});
