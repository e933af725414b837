/*
 * Drives the whole production panel with the real game store over a fake connection. `tell` plays
 * an event from the server, `fill` and `press` act as the host, and `said` returns the commands
 * that went out. Before each test `come` joins a fresh game, so a test starts with a known state
 * and no recorded commands.
 */
import { act } from 'react';
import { beforeEach, expect, test, vi } from 'vitest';
import { fill, press } from '../../core/testing/controls';
import { fakeConnection } from '../../core/testing/fake-connection';
import { render } from '../../core/testing/render';
import { useGameStore } from '../session/game-store';
import { ProductionPanel } from './production-panel';

// Vitest moves this call above the imports, so the store already gets the fake socket when it
// loads.
vi.mock('../../core/realtime/game-socket', () => import('../../core/testing/fake-game-socket'));

/**
 * The fake connection's own array. It has to be emptied in place, as a new array would no longer
 * receive the commands.
 */
const { sent } = fakeConnection;
const tell = (event: string, value: object) => act(() => fakeConnection.tell(event, value));
/**
 * The name is the id in capitals, so the tests can tell whether the page shows a name or a bare
 * id.
 */
const seat = (id: string, health: number) => ({
  id,
  displayName: id.toUpperCase(),
  health,
  maxHealth: 50,
  cp: 2,
});
/**
 * The host has no seat. Bea is both a player and an announcer, and with index 1 it is her turn.
 */
const STATE = {
  roomCode: 'HEARTH',
  hostId: 'host',
  announcerIds: ['bea'],
  players: [seat('ada', 41), seat('bea', 50)],
  activePlayerIndex: 1,
  turnNumber: 7,
};

const text = () => document.body.textContent ?? '';
/**
 * Finds controls by their accessible label, selects included, despite the input type.
 */
const field = (name: string) => document.querySelector<HTMLInputElement>(`[aria-label="${name}"]`);
/** The commands sent since the last call. */
const said = () => sent.splice(0);

/**
 * Leaving first drops the game of the previous test. The state must come after joining, and `sent`
 * is cleared last so that the commands of joining don't appear in a test's expectations.
 */
function come(playerId: string): void {
  fakeConnection.setConnected(true);
  useGameStore.getState().leaveGame();
  useGameStore.getState().joinGame('HEARTH', playerId);
  tell('game:state', STATE);
  sent.length = 0;
}

beforeEach(() => come('host'));

// Access comes from being the host or a named announcer; Ada is merely a player. The second `come`
// replaces the host who joined in `beforeEach`.
test.each([
  ['host', true],
  ['bea', true],
  ['ada', false],
])('%s sees the production controls: %s', (playerId, hasControls) => {
  come(playerId);
  render(<ProductionPanel />);
  expect(text().includes('Production Controls')).toBe(hasControls);
});

// Covers the different handling of empty fields: HP sends nothing, CP sends 0 and the turn falls
// back to 1.
test('typed numbers are sent, and a new game state replaces them', async () => {
  render(<ProductionPanel />);
  await fill('HP of ADA', '12.7');
  await press('Set HP of ADA');
  await fill('HP of BEA', '');
  await press('Set HP of BEA');
  await fill('CP of BEA', '');
  await press('Set CP of BEA');
  await fill('turn', '');
  await fill('turn', '8');
  expect(said()).toMatchObject([
    ['game:host_set_health', { targetId: 'ada', health: 12 }],
    // Nothing is sent for Bea's emptied HP field: a health of 0 would eliminate her.
    ['game:host_set_cp', { targetId: 'bea', cp: 0 }],
    ['game:host_set_turn', { activePlayerIndex: 1, turnNumber: 1 }],
    ['game:host_set_turn', { activePlayerIndex: 1, turnNumber: 8 }],
  ]);
  // Sending 12 doesn't touch the typed text. Only the new game state replaces it.
  expect(field('HP of ADA')?.value).toBe('12.7');
  tell('game:state', { ...STATE, players: [seat('ada', 12), seat('bea', 50)] });
  expect(field('HP of ADA')?.value).toBe('12');
});

// Bea is missing from the choices because she is an announcer already. The first "Add" comes
// before a choice, while the button is disabled, and so must send nothing.
test('announcers can be chosen from the other players', async () => {
  render(<ProductionPanel />);
  const choices = [...(field('New announcer')?.querySelectorAll('option') ?? [])];
  expect(choices.map(({ textContent }) => textContent)).toEqual(['Select player...', 'ADA']);
  await press('Add');
  await fill('New announcer', 'ada');
  await press('Add');
  await press('Remove');
  expect(said()).toMatchObject([
    ['game:add_announcer', { announcerId: 'ada' }],
    ['game:remove_announcer', { announcerId: 'bea' }],
  ]);
});

// A name of blanks isn't sent, and blanks around a name are cut. "Fireball" is typed before the
// tabs change and fired afterwards, which works only if the hidden tab keeps its state.
test('effects are sent to everybody, and typed text survives a change of tabs', async () => {
  render(<ProductionPanel />);
  await press('VFX Board');
  await press('ZAP');
  await press('+3 HP');
  await fill('Ability name', '  ');
  await press('Fire');
  await fill('Ability name', ' Fireball ');
  await press('Game');
  await press('VFX Board');
  await press('Fire');
  expect(said().map(([, details]) => details)).toMatchObject([
    { animation: { type: 'damage', data: { amount: 0, word: 'ZAP', damageType: 'normal' } } },
    { animation: { type: 'heal', data: { amount: 3 } } },
    { animation: { type: 'ability', data: { abilityName: 'Fireball' } } },
  ]);
  expect(field('Ability name')?.value).toBe('');
});

// Opening a tab sends its request without a press of "Refresh". People who aren't in the game are
// shown as "Unknown" in the markers, but by their bare id in the log.
test('markers and log are requested when their tab is opened', async () => {
  render(<ProductionPanel />);
  await press('Markers');
  expect(text()).toContain('No replay markers yet.');
  const marker = { id: 'm', label: 'Big Roll', createdBy: 'stranger', timestamp: 0, turnNumber: 3 };
  tell('game:replay_markers', { markers: [{ ...marker, phase: 'MAIN_PHASE_1' }] });
  expect(text()).toMatch(/1 markerRefreshBig Roll.*Turn 3 \/ Main Phase 1 — by Unknown/);
  await press('Jump to State');

  // The attacker 'gone' has no seat and appears as the id, while the target 'ada' appears by name.
  await press('Log');
  const hit = { eventType: 'damage_dealt', turnNumber: 3, phase: 'MAIN_PHASE_1', playerId: 'gone' };
  tell('game:event_log', { events: [{ ...hit, targetId: 'ada', data: { amount: 4 } }] });
  expect(text()).toContain('DAMAGE DEALTT3 MAIN PHASE 1gone -> ADAamount: 4');
  await press('+ Mark as replay');
  expect(said()).toMatchObject([
    ['game:get_markers', {}],
    ['game:jump_to_marker', { markerId: 'm' }],
    ['game:host_get_log', {}],
    ['game:mark_replay', { label: 'damage dealt — T3' }],
  ]);

  // Rendering all 2,020 events at once would block the page.
  tell('game:event_log', {
    events: Array.from({ length: 2020 }, (_, turnNumber) => ({ ...hit, turnNumber })),
  });
  // Turn numbers run from 0 to 2019, so the newest event, at the top, is T2019. The count covers
  // all events although few are drawn.
  expect(text()).toContain('2,020 eventsRefreshDAMAGE DEALTT2019');
  expect(document.querySelectorAll('li').length).toBeLessThan(100);
});
