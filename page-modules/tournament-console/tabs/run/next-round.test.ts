/*
 * Checks the controls that lead from one round to the next: the label and state of the button, the
 * table count of a top cut, the question about pending payments, and the marks on tables that hold
 * up the round. `roundOf` takes one object per match, where `REPORTED` stands for a finished one
 * and an empty object for one still being played.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { Refused } from '#modules/kit/frame/testing/fake-host';
import { REPORTED, roundOf, running } from './testing/running';

beforeEach(() => void vi.useFakeTimers());
afterEach(() => void vi.useRealTimers());

/**
 * With an external clock the same actions have other labels, as the last two rows of the table
 * below show.
 */
const EXTERNAL = { timer: { clock: { mode: 'external', durationSec: 1800 } } };

// An open table disables the button, and so does a missing next action, even if all results are
// in.
test.each([
  [{ nextAction: 'next_round' }, [REPORTED, {}], '1 table still playing', false],
  [{ nextAction: 'next_round' }, [{}, {}], '2 tables still playing', false],
  [{ nextAction: 'next_round' }, [REPORTED, REPORTED], 'Pair Next Round', true],
  [{ nextAction: 'start_top_cut' }, [REPORTED], 'Start Top Cut', true],
  [{ nextAction: 'complete' }, [REPORTED, {}], 'Tournament Complete', false],
  [{ nextAction: null }, [REPORTED], 'Pair Next Round', false],
  [{ nextAction: 'next_round', ...EXTERNAL }, [REPORTED, {}], 'Next round', false],
  [{ nextAction: 'start_top_cut', ...EXTERNAL }, [REPORTED], 'Next phase (Top cut)', true],
])('with %j and the matches %j, the button "%s" is enabled: %s', async (given, matches, label, isReady) => {
  const { button } = await running({ ...roundOf(...matches), ...given });
  expect(button(label).disabled).toBe(!isReady);
});

// The round has three matches, two of them reported, which differs from the counts in the headers.
// "1 OF 2" can therefore only come from the bracket, and "2 OF 3" only from the matches. A header
// with a label but no counts shows no number of tables.
test.each([
  [{ tablesTotal: 2, tablesReported: 1, roundLabel: 'Semifinal' }, 'Now RunningSemifinal', '2 TABLES'],
  [{ tablesTotal: 2, tablesReported: 1 }, 'Now RunningTop 6', '1 OF 2 TABLES REPORTED'],
  [{ roundLabel: 'Final' }, 'Now RunningFinal', '0 PLAYERSPair Next Round'],
  [undefined, 'Now RunningTop 6', '2 OF 3 TABLES REPORTED'],
])('the number of tables in a top cut comes from the bracket: %j', async (header, round, tables) => {
  const { text } = await running({
    ...roundOf(REPORTED, REPORTED, {}),
    stage: 'elimination',
    nextAction: 'next_round',
    bracketView: { columns: [], champion: null, header },
  });
  expect(text()).toContain(round);
  expect(text()).toContain(tables);
});

test('asks before starting a round while payments are pending', async () => {
  const unpaid = new Refused(409, { error: 'payments_pending', pending: 3 });
  // The host accepts the request only if the body contains the confirmation, and otherwise refuses
  // with three pending payments.
  const { text, pressButton, requests, sent } = await running(
    { status: 'registration', nextAction: 'next_round' },
    { 'POST /next-round': (body) => ('confirmPendingPayments' in Object(body) ? {} : unpaid) },
  );
  await pressButton('Pair Next Round');
  expect(text()).toContain('3 players are still paying. Start anyway?');
  // Emptied so that the check below covers Cancel alone, which must not send anything.
  requests.length = 0;
  await pressButton('Cancel');
  expect(text()).not.toContain('still paying');
  expect(requests).toEqual([]);

  await pressButton('Pair Next Round');
  await pressButton('Start anyway');
  expect(sent('POST /next-round')).toEqual({ confirmPendingPayments: true });
  expect(text()).not.toContain('still paying');
});

test('marks the tables that block the next round, until the round is over', async () => {
  // Both tables start as reported, because the button would be disabled otherwise.
  const { root, text, pressButton, becomes } = await running(
    { ...roundOf(REPORTED, REPORTED), nextAction: 'next_round' },
    { 'POST /next-round': new Refused(409, { error: '1 table is still playing.', pendingTables: [2] }) },
  );
  // Table 2 is open again at the host before the page has refreshed. The button can still be
  // pressed, and the refusal names that table.
  becomes(roundOf(REPORTED, {}));
  await pressButton('Pair Next Round');
  await vi.advanceTimersByTimeAsync(5000);
  const missing = () => [...root.querySelectorAll('.is-missing h3')].map(({ textContent }) => textContent);
  expect(missing()).toEqual(['TABLE 2']);
  expect(text()).toContain('1 table is still playing.');

  // Another organizer pairs the next round.
  const matches = [{ id: 'm9', table: 1, player1Id: 'ann', player2Id: 'bo' }];
  // The refusal belongs to round 1. Once the page has loaded round 2, the mark and the message
  // have to disappear.
  becomes({ currentRound: 2, rounds: [{ matches: [] }, { matches }] });
  await vi.advanceTimersByTimeAsync(5000);
  expect(missing()).toEqual([]);
  expect(text()).not.toContain('1 table is still playing.');
});
