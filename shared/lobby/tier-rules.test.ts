/*
 * Pins down which settings a lobby may change for a match type, game and format. Two tests compare
 * the complete result, so a new or missing setting makes them fail. The table after them compares
 * just the settings named in each row, and the last test covers input that has no rules.
 */
import { expect, test } from 'vitest';
import { lobbySettingsConstraints } from './tier-rules';

test('ranked Dice Throne has no free settings', () => {
  expect(lobbySettingsConstraints('ranked', 'DICE_THRONE', 'bring3ban1')).toEqual({
    startingHealth: { kind: 'locked', value: 50 },
    startFromDeck: null,
    timer: { kind: 'locked', value: 120 },
    timerUnit: 'sec',
    matchLength: { kind: 'locked', value: 'bo1' },
    visibility: { kind: 'locked', value: 'public' },
    selectionMode: { kind: 'locked', value: 'draft' },
    diceInputMethod: { kind: 'locked', value: 'cv' },
    deckMode: null,
  });
});

// The timer list shows the merge: 50 isn't among the card presets 0, 30, 45 and 60, but comes from
// the format's default.
test("unranked card games offer presets, which include the format's defaults", () => {
  expect(lobbySettingsConstraints('unranked', 'MTG', 'standard')).toEqual({
    startingHealth: { kind: 'presets', values: [20, 30, 40] },
    startFromDeck: null,
    timer: { kind: 'presets', values: [0, 30, 45, 50, 60] },
    timerUnit: 'min',
    matchLength: { kind: 'presets', values: ['bo1', 'bo3'] },
    visibility: { kind: 'presets', values: ['public', 'private'] },
    selectionMode: null,
    diceInputMethod: null,
    deckMode: { kind: 'presets', values: ['select', 'bring3ban1', 'random'] },
  });
});

// Each row holds the match type, the game, the format and the part of the result that is special
// about them.
test.each([
  ['unranked', 'RIFTBOUND', 'magma-chamber', { startingHealth: { kind: 'presets', values: [6, 8, 10, 11] } }],
  ['casual', 'STAR_WARS_UNLIMITED', 'premier', { startingHealth: { kind: 'free', min: 20, max: 40 } }],
  ['casual', 'MTG', 'standard', { startingHealth: { kind: 'free', min: 1, max: 20000 } }],
  [
    'casual',
    'DICE_THRONE',
    'select-hero',
    {
      startingHealth: { kind: 'free', min: 20, max: 100 },
      timer: { kind: 'free', min: 10, max: 120 },
      selectionMode: { kind: 'presets', values: ['draft', 'pick', 'random'] },
    },
  ],
  ['unranked', 'DICE_THRONE', 'select-hero', { selectionMode: { kind: 'locked', value: 'pick' } }],
  ['ranked', 'YU_GI_OH', 'advanced', { matchLength: { kind: 'locked', value: 'bo3' } }],
  ['ranked', 'STAR_WARS_UNLIMITED', 'premier', { startFromDeck: 'base' }],
  ['ranked', 'ONE_PIECE_TCG', 'standard', { startFromDeck: 'leader' }],
  ['casual', 'ONE_PIECE_TCG', 'standard', { startFromDeck: null }],
])('special rules of %s %s %s', (tier, gameType, format, rules) => {
  // `toMatchObject` ignores settings that a row leaves out, but a listed array has to match in
  // full.
  expect(lobbySettingsConstraints(tier, gameType, format)).toMatchObject(rules);
});

// Match types are lower case here, so the stored name 'RANKED' is refused, and 'core' isn't a
// format of MTG.
test('unknown match types and formats have no rules', () => {
  expect(lobbySettingsConstraints('RANKED', 'MTG', 'standard')).toBeNull();
  expect(lobbySettingsConstraints('ranked', 'MTG', 'core')).toBeNull();
});
