/*
 * Checks that a pushed game state is either copied down to its known fields or refused as a whole
 * with null. The variants spread one valid `state` and change a single part of it, so that a
 * failing case points to the rule it breaks.
 */
import { expect, test } from 'vitest';
import { sanitizeBroadcastState } from './broadcast-state';

const player = {
  id: 'p1',
  name: 'Ada',
  characterId: 'monk',
  health: 40,
  maxHealth: 50,
  cp: 2,
  statusEffects: [{ name: 'Evasive', stacks: 1 }],
};
const state = { players: [player], currentPhase: 'UPKEEP', turnNumber: 3, activePlayerIndex: 0 };

test('copies a valid state without unknown fields', () => {
  const pushed = {
    secret: 1,
    ...state,
    players: [{ ...player, hand: ['card'], statusEffects: [{ stacks: 1, name: 'Evasive', source: 'p2' }] }],
  };
  // Comparing JSON text also pins the order of the fields: `stacks` is pushed before `name` here,
  // but has to come out after it.
  expect(JSON.stringify(sanitizeBroadcastState(pushed))).toBe(JSON.stringify(state));
  expect(sanitizeBroadcastState({ ...state, players: [] })).toEqual({ ...state, players: [] });
});

test.each([
  ['no record', [state]],
  ['a name of 65 characters', { ...state, players: [{ ...player, name: 'x'.repeat(65) }] }],
  ['a gap among its players', { ...state, players: Object.assign([], { 1: player }) }],
  ['nine players', { ...state, players: Array(9).fill(player) }],
  [
    '17 status effects',
    { ...state, players: [{ ...player, statusEffects: Array(17).fill(player.statusEffects[0]) }] },
  ],
  ['a health that is no finite number', { ...state, players: [{ ...player, health: Number.NaN }] }],
  ['a missing field', { ...state, currentPhase: undefined }],
  ['too much of what it need not hold', { ...state, notes: 'x'.repeat(65536) }],
  ['what cannot be written as JSON', { ...state, notes: 1n }],
  ['nothing', undefined],
])('refuses a state with %s', (_, pushed) => {
  // Errors thrown inside have to end as null, too: `JSON.stringify` throws on `1n`, and for
  // undefined it returns undefined, which has no `length`.
  expect(sanitizeBroadcastState(pushed)).toBeNull();
});
