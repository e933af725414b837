/*
 * Renders the whole page from a game state in the store and checks the text and the chart
 * coordinates that come out. One small log with two players feeds the tests that have a match, so
 * the expected totals can be worked out by hand from its entries. The last test covers the page
 * without a match.
 */
import { act } from 'react';
import { MemoryRouter } from 'react-router';
import { expect, test, vi } from 'vitest';
import * as files from '#modules/kit/dom/save-as-file';
import { GameState } from '#shared/api/game-state';
import { read } from '#shared/lib/reading';
import { press } from '../../../core/testing/controls';
import { render } from '../../../core/testing/render';
import { useGameStore } from '../../session/game-store';
import { MatchBreakdownPage } from './match-breakdown-page';

/**
 * The name on the page is the id in capitals. Everybody starts the timeline at 50, whatever
 * `health` says, because that is the final value.
 */
const seat = (id: string, health: number) => ({ id, displayName: id.toUpperCase(), health, maxHealth: 50 });

/** The letters of `who` are the target and the source: "ab" is a change of Ada's health by Bea. */
const change = (who: string, amount: number, healthAfter: number, more: object = {}) => ({
  id: `${who}${healthAfter}`,
  type: 'damage',
  targetId: who[0] === 'a' ? 'ada' : 'bea',
  changedBy: who[1] === 'a' ? 'ada' : 'bea',
  amount,
  healthAfter,
  turnNumber: 1,
  timestamp: 0,
  ...more,
});

/**
 * Ada goes from 50 to 38 and is healed to 60; Bea goes from 50 to 42 and then to 0. The `cp_gain`
 * entry is neither hit nor heal: the page must leave it out, so five entries give four events.
 */
const LOG = [
  change('ba', 8, 42),
  change('ab', 12, 38, { damageType: 'undefendable', turnNumber: 2 }),
  change('aa', 2, 9, { type: 'cp_gain' }),
  // A host has raised the health above the maximum.
  change('ab', 22, 60, { type: 'heal', turnNumber: 2 }),
  change('ba', 42, 0, { damageType: 'ultimate', turnNumber: 3, timestamp: 150_000 }),
];

/**
 * The store has to be filled before rendering, because the page takes its match from there. Null
 * stands for a page without a match.
 */
function open(match: object | null) {
  // The match passes through the `GameState` schema, so a test can list just the fields it cares
  // about.
  const { success, output } = read(GameState, { roomCode: 'HEARTH', ...match });
  useGameStore.setState({ gameState: match && success ? output : null });
  const { host } = render(
    <MemoryRouter>
      <MatchBreakdownPage />
    </MemoryRouter>,
  );
  // Finds a panel by its exact heading. The result is undefined if the page doesn't render that
  // panel.
  const panel = (title: string) =>
    [...host.querySelectorAll('.qlmr-panel')].find((one) => one.querySelector('h2')?.textContent === title);
  return { host, panel, textOf: (title: string) => panel(title)?.textContent };
}

test('the breakdown shows winner, totals and timelines from the health log', () => {
  const players = [seat('ada', 60), seat('bea', 0)];
  const match = { format: 'select-hero', players, winnerId: 'ada', turnNumber: 3, healthChangeLog: LOG };
  const { host, panel, textOf } = open(match);
  expect(host.querySelector('header')?.textContent).toContain(
    'ADA wins!3 turns • 4 events • Biggest hit: 42 dmg',
  );
  // The cards at the top and the sections in "Game Statistics" share this class, so there are two
  // entries for each player. Bea's 50 damage in 2 hits and 3 turns gives 25 per hit and, rounded,
  // 17 per turn.
  const cards = [...host.querySelectorAll('.qlmr-breakdown__player')].map((card) => card.textContent);
  expect(cards).toEqual([
    'ADAWINNERFinal HP60/50Dmg Taken12Healed22Ultimates★ 1',
    'BEAFinal HP0/50Dmg Taken50Healed0Ultimates0',
    'ADADmg Taken12Healed22Hits Taken1Avg/Hit12Dmg/Turn4',
    'BEADmg Taken50Healed0Hits Taken2Avg/Hit25Dmg/Turn17',
  ]);
  // The first event is at 0 and the last at 150,000 ms, which is 2.5 minutes and is rounded up to
  // 3.
  expect(textOf('Game Statistics')).toContain('3m');
  expect(textOf('Final Health')).toContain('ADA60 / 50 HPWINNERBEA0 / 50 HP');

  const events = [...(panel('Battle Timeline')?.querySelectorAll<HTMLElement>('li button') ?? [])];
  expect(events.map((event) => event.textContent)).toEqual([
    '⚔-8→ 42 HP',
    '⚔-12(Undefendable)→ 38 HP',
    '♥+22→ 60 HP',
    '⚔-42(Ultimate)→ 0 HP',
  ]);
  // Opens the second event. Bea's 42 HP comes from the first one, so this also checks that a
  // snapshot keeps the health of players whom the event didn't affect.
  act(() => events[1]?.click());
  expect(textOf('Battle Timeline')).toContain('ADA 38 HPT2BEA 42 HP');
  act(() => events[1]?.click());
  expect(textOf('Battle Timeline')).not.toContain('T2');

  // Ada's bar comes first with its one type. Bea's segments follow in the order of the type list,
  // and types without damage are missing.
  const segments = [...(panel('Damage Taken by Type')?.querySelectorAll('[title]') ?? [])];
  expect(segments.map((segment) => segment.getAttribute('title'))).toEqual([
    'Undefendable: 12',
    'Normal: 8',
    'Ultimate: 42',
  ]);
  // Ada ends at 60, which is the top of the scale and hence at 32; Bea ends at 0, at the bottom
  // margin of 168.
  const lines = [...(panel('HP Over Time')?.querySelectorAll('polyline') ?? [])];
  // The scale of the chart includes health above the maximum.
  expect(lines.map((line) => line.getAttribute('points')?.split(' ').at(-1))).toEqual(['668,32', '668,168']);
});

test('the line of a player without a maximum health starts at the top of the chart', () => {
  const players = [{ ...seat('ada', 42), maxHealth: 0 }, seat('bea', 38)];
  // Ada's line starts at the usual health of 50, stays there while Bea is hit, and drops to 38 of
  // 50 with the second event.
  const { panel } = open({ players, turnNumber: 2, healthChangeLog: [LOG[0], LOG[1]] });
  const [ada] = panel('HP Over Time')?.querySelectorAll('polyline') ?? [];
  expect(ada?.getAttribute('points')).toBe('32,32 350,32 668,64.6');
});

test('without a match the page is empty and exports an empty log', async () => {
  // Replaces the real saving, so that the test can inspect the name, the type and the content of
  // the file.
  const save = vi.spyOn(files, 'saveAsFile').mockReturnValue();
  const { host } = open(null);
  expect(host.textContent).toContain('0 turns • 0 events • Biggest hit: 0 dmg');
  await press('Export Log');
  expect(save).toHaveBeenCalledWith(expect.stringMatching(/^game-log-\d+\.json$/), 'application/json', '[]');
});
