/*
 * Tests the health log through its rendered text, and checks the age wording and the per-player
 * totals by calling their functions directly. The log tests put a `healthChangeLog` into the
 * global game store, render `HealthLog` and read the text of its list items, pressing buttons
 * where entries are hidden. All entries start from one template, so a test names only the fields
 * it is about. The clock is fixed before each test, since the ages are relative to the current
 * time.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import type { HealthChange } from '#shared/api/game-state';
import { summarizeHealthLog } from '#shared/dice-throne/health-totals';
import { press } from '../../core/testing/controls';
import { render } from '../../core/testing/render';
import { useGameStore } from '../session/game-store';
import { HealthLog } from './health-log';
import { healthLogAge } from './health-log-age';

const NOW = 1e12;

/**
 * The health values 3→5 don't fit a hit of 2. That does no harm here, because the log prints both
 * values as they are and computes nothing from them.
 */
const change = (changes: Partial<HealthChange>): HealthChange => ({
  id: 'c1',
  type: 'damage',
  targetId: 'bea',
  targetName: 'Bea',
  changedBy: 'ada',
  changedByName: 'Ada',
  amount: 2,
  healthBefore: 3,
  healthAfter: 5,
  turnNumber: 1,
  timestamp: NOW,
  ...changes,
});

function showLog(healthChangeLog: readonly HealthChange[]) {
  // The log reads nothing but `gameState.healthChangeLog`, so the rest of the state is left out
  // and the cast hides that from the compiler.
  const state = { gameState: { healthChangeLog } } as unknown as ReturnType<typeof useGameStore.getState>;
  useGameStore.setState(state);
  const { host } = render(<HealthLog />);
  // Returns a function instead of the lines, so that a test can read the list again after a press.
  return () => [...host.querySelectorAll('li')].map((line) => line.textContent);
}

beforeEach(() => {
  vi.useFakeTimers({ now: NOW });
});

test.each([
  [{ damageType: 'counter' }, '−2 HP Counterjust nowAda → Bea(3→5)'],
  [{}, '−2 HP Normaljust nowAda → Bea(3→5)'],
  [{ type: 'heal' }, '+2 HP just nowAda healed Bea(3→5)'],
  [{ type: 'cp_gain' }, '+2 CP just nowAda gained CP Bea(3→5 CP)'],
  [{ type: 'card_draw' }, 'Draw 2 just nowAda drew cards Bea'],
  [{ damageType: 'sonic' }, '−2 HP sonicjust nowAda → Bea(3→5)'],
  [{ type: 'revival' }, '2 just nowAda → Bea'],
] as const)('%j reads %s', (changes, line) => {
  // `textContent` joins neighbouring elements without a space, hence "Counterjust now". The space
  // after "HP" stands in the markup itself, so it is there without a label too.
  expect(showLog([change(changes)])()).toEqual([line]);
});

test('the newest three entries are shown, and the others on demand', async () => {
  const log = [1, 2, 3, 4, 5].map((amount) => change({ id: `c${amount}`, amount }));
  const lines = showLog(log);
  // Character 0 is the sign, so character 1 is the whole amount only as long as the amounts have
  // one digit.
  const amounts = () => lines().map((line) => line[1]);
  expect(amounts()).toEqual(['5', '4', '3']);
  await press('+2 more');
  expect(amounts()).toEqual(['5', '4', '3', '2', '1']);
  // The heading toggles the log. "+2 more" has opened it already, so this press closes it and
  // brings back the preview of three.
  await press('Health Log (5)');
  expect(amounts()).toHaveLength(3);
});

test('a long log renders only its newest entries at first', async () => {
  const lines = showLog(
    Array.from({ length: 500 }, (_, index) => change({ id: `c${index}`, amount: index })),
  );
  await press('Health Log (500)');
  expect(lines()[0]).toContain('−499 HP');
  // One batch is 50 entries, and a sentinel item follows it. The limit of 60 leaves room for that,
  // but not for a second batch.
  expect(lines().length).toBeLessThan(60);
});

test.each([
  [-5, 'just now'],
  [9.9, 'just now'],
  [59, '59s ago'],
  [61, '1m ago'],
  [3600, '1h ago'],
])('age after %d seconds: %s', (seconds, age) => {
  // Seconds are rounded down before they are compared: 9.9 becomes 9, which is below 10, and 61
  // gives one full minute.
  expect(healthLogAge(NOW - seconds * 1000)).toBe(age);
});

test('totals of damage dealt, damage taken and healing per player', () => {
  const log = [
    change({ amount: 8, damageType: 'ultimate' }),
    change({ amount: 3 }),
    change({ type: 'heal', changedBy: 'bea' }),
    change({ type: 'cp_gain', amount: 9 }),
  ];
  const ada = summarizeHealthLog(log, 'ada');
  // 8 + 3 = 11 dealt. The heal was caused by Bea and the 9 combat points are no damage, so neither
  // counts for Ada.
  expect(ada).toMatchObject({ totalDealt: 11, totalReceived: 0, totalHealed: 0, ultimatesUsed: 1 });
  expect([...ada.dealtByType]).toEqual([
    ['ultimate', 8],
    ['normal', 3],
  ]);
  expect(summarizeHealthLog(log, 'bea')).toMatchObject({ totalDealt: 0, totalReceived: 11, totalHealed: 2 });
});
