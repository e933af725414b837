/*
 * Checks what the Run tab says and offers between rounds: the label and state of the button that
 * leads on, the reasons why nobody can be paired, the tally of tables, and what follows when the
 * server refuses. Each test starts the screen through running with a partial tournament and, where
 * needed, answers to its requests, then reads the text or presses buttons.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { Refused } from '#shared/ui/page-module/testing/fake-host';
import { REPORTED, roundOf, running } from './testing/running';

beforeEach(() => void vi.useFakeTimers());
afterEach(() => void vi.useRealTimers());

const EXTERNAL = { timer: { clock: { mode: 'external', durationSec: 1800 } } };

// Each case gives the tournament, the matches of its round, the label of the button and whether it
// can be pressed. An empty match counts as still playing, so REPORTED beside {} leaves 1 table.
// With an external clock the label doesn't count the tables, but the button is disabled all the
// same.
test.each([
  [{ nextAction: 'next_round' }, [REPORTED, {}], '1 table still playing', false],
  [{ nextAction: 'next_round' }, [{}, {}], '2 tables still playing', false],
  [{ nextAction: 'next_round' }, [REPORTED, REPORTED], 'Pair Next Round', true],
  [{ nextAction: 'start_top_cut' }, [REPORTED], 'Start Top Cut', true],
  [{ nextAction: 'complete' }, [REPORTED, {}], 'Tournament Complete', false],
  [{ nextAction: null }, [REPORTED], 'Pair Next Round', false],
  [{ nextAction: 'next_round', ...EXTERNAL }, [REPORTED, {}], 'Next round', false],
  [{ nextAction: 'start_top_cut', ...EXTERNAL }, [REPORTED], 'Next phase (Top cut)', true],
])('%j after %j: "%s" can be pressed: %s', async (given, matches, label, isReady) => {
  const { button } = await running({ ...roundOf(...matches), ...given });
  expect(button(label).disabled).toBe(!isReady);
});

const ANN = { id: 'ann', name: 'Ann' };
const BO = { id: 'bo', name: 'Bo' };

// Each case leaves fewer than two players to pair, for a different cause: approval, dropping out,
// check-in.
test.each([
  [[ANN, { ...BO, approved: false }], '1 sign-up awaits your approval.'],
  [[ANN, { ...BO, dropped: true }], 'A round takes at least two players.'],
  [[ANN, BO], 'Fewer than two players are checked in.'],
])('says why nobody can be paired of %j, and leads there', async (players, reason) => {
  const { text, find, press } = await running({ status: 'registration', players });
  expect(text()).toContain(reason);
  await press('show-players');
  expect(find('[aria-selected="true"]').textContent).toContain('Players');
});

test('says that it is over, who has won, and where the standings are', async () => {
  const { text, find } = await running({
    ...roundOf(REPORTED),
    status: 'complete',
    nextAction: 'complete',
    joinCode: 'CROWN5',
    standings: [{ rank: 1, id: 'bo', name: 'Bo' }],
  });
  expect(text()).toContain('It’s over. The winner isBo');
  expect(text()).not.toContain('Now Running');
  expect(find('[href$="/t/CROWN5"]').textContent).toBe('Final standings');
});

test('counts tables of a top cut as its bracket does', async () => {
  // Differs on purpose from the three matches below, of which two are reported: "1 OF 2" can only
  // come from the header.
  const header = { roundLabel: 'Semifinal', tablesTotal: 2, tablesReported: 1 };
  const { text } = await running({
    ...roundOf(REPORTED, REPORTED, {}),
    stage: 'elimination',
    bracketView: { columns: [], champion: null, header },
  });
  expect(text()).toContain('Now RunningSemifinal');
  expect(text()).toContain('1 table hasn’t reported yet');
  expect(text()).toContain('1 OF 2 TABLES REPORTED');
});

test('speaks of the round of a bracket that was played until the next is paired', async () => {
  // The header already names the Final, which has no tables yet, while the two tables that were
  // played make the round on show a Semifinal.
  const header = { roundLabel: 'Final', tablesTotal: 0, tablesReported: 0 };
  const { text } = await running({
    ...roundOf(REPORTED, REPORTED),
    stage: 'elimination',
    nextAction: 'next_round',
    bracketView: { columns: [], champion: null, header },
  });
  expect(text()).toContain('Now RunningSemifinal');
  expect(text()).toContain('All tables reported — ready to pair');
});

test('leaves nobody behind who is still paying without asking', async () => {
  const unpaid = new Refused(409, { error: 'payments_pending', pending: 3 });
  // Object() lets the "in" check work for a request without a body as well. Only a body with the
  // confirmation gets past the refusal.
  const { text, pressButton, requests, sent } = await running(
    { status: 'registration', nextAction: 'next_round' },
    { 'POST /next-round': (body) => ('confirmPendingPayments' in Object(body) ? {} : unpaid) },
  );
  await pressButton('Pair Next Round');
  expect(text()).toContain('3 players are still paying. Start anyway?');
  // Empties the array in place, so that the check below sees only requests made since, by Cancel.
  requests.length = 0;
  await pressButton('Cancel');
  expect(text()).not.toContain('still paying');
  expect(requests).toEqual([]);

  await pressButton('Pair Next Round');
  await pressButton('Start anyway');
  expect(sent('POST /next-round')).toEqual({ confirmPendingPayments: true });
  expect(text()).not.toContain('still paying');
});

test('shows which tables hold it up, until the round is over', async () => {
  // Both tables are reported at first, because the button is disabled while one is playing; table
  // 2 turns unfinished just before the press.
  const { root, text, pressButton, becomes } = await running(
    { ...roundOf(REPORTED, REPORTED), nextAction: 'next_round' },
    { 'POST /next-round': new Refused(409, { error: '1 table is still playing.', pendingTables: [2] }) },
  );
  becomes(roundOf(REPORTED, {}));
  await pressButton('Pair Next Round');
  const missing = () => [...root.querySelectorAll('.is-missing h3')].map(({ textContent }) => textContent);
  expect(missing()).toEqual(['TABLE 2']);
  expect(text()).toContain('1 table is still playing.');

  // Another organizer pairs the next one.
  const matches = [{ id: 'm9', table: 1, player1Id: 'ann', player2Id: 'bo' }];
  becomes({ currentRound: 2, rounds: [{ matches: [] }, { matches }] });
  // Nothing is pressed here: the new round has to show by itself within five seconds of faked
  // time.
  await vi.advanceTimersByTimeAsync(5000);
  expect(missing()).toEqual([]);
  expect(text()).not.toContain('1 table is still playing.');
});
