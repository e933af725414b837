/*
 * Checks that lobby settings are fitted to what a tier, game and format allow. The table passes
 * partial settings and compares only the fields named in the expectation, so a row can test a
 * single rule. The other tests cover missing settings, fields without a rule and a format without
 * constraints.
 */
import { expect, test } from 'vitest';
import { coerceLobbySettings } from './coerce-settings';

// A duration without `timerEnabled` counts as a running timer, so 90 is fitted and becomes 50. A
// timer that is switched off keeps its duration of 45, but -1 is replaced by the standby value 30.
// Ranked Dice Throne turns the timer back on. Casual health is rounded, 12.5 to 13, and raised to
// at least 1, while `NaN` gives the default.
test.each([
  ['unranked', 'MTG', 'standard', { timerDuration: 90 }, { timerEnabled: true, timerDuration: 50 }],
  [
    'unranked',
    'MTG',
    'standard',
    { timerEnabled: false, timerDuration: 45 },
    { timerEnabled: false, timerDuration: 45 },
  ],
  [
    'unranked',
    'MTG',
    'standard',
    { timerEnabled: false, timerDuration: -1 },
    { timerEnabled: false, timerDuration: 30 },
  ],
  ['casual', 'MTG', 'commander', {}, { timerEnabled: false, timerDuration: 30 }],
  ['casual', 'MTG', 'commander', { timerDuration: 500 }, { timerEnabled: true, timerDuration: 120 }],
  ['casual', 'MTG', 'commander', { timerDuration: 0.4 }, { timerEnabled: true, timerDuration: 1 }],
  [
    'ranked',
    'DICE_THRONE',
    'bring3ban1',
    { timerEnabled: false },
    { timerEnabled: true, timerDuration: 120 },
  ],
  ['ranked', 'MTG', 'standard', { startingHealth: 40 }, { startingHealth: 20 }],
  ['unranked', 'MTG', 'standard', { startingHealth: 30 }, { startingHealth: 30 }],
  ['unranked', 'MTG', 'standard', { startingHealth: 31 }, { startingHealth: 20 }],
  ['casual', 'RIFTBOUND', 'duel', { startingHealth: 12.5 }, { startingHealth: 13 }],
  ['casual', 'RIFTBOUND', 'duel', { startingHealth: 0 }, { startingHealth: 1 }],
  ['casual', 'RIFTBOUND', 'duel', { startingHealth: Number.NaN }, { startingHealth: 8 }],
  ['casual', 'DICE_THRONE', 'bring3ban1', { selectionMode: 'random' }, { selectionMode: 'random' }],
  ['unranked', 'DICE_THRONE', 'bring3ban1', { selectionMode: 'random' }, { selectionMode: 'draft' }],
  ['ranked', 'MTG', 'standard', { deckMode: 'random' }, { deckMode: 'bring3ban1' }],
  ['casual', 'MTG', 'standard', {}, { deckMode: 'select', matchLength: 'bo1' }],
] as const)('for %s %s %s the settings %o become %o', (tier, gameType, format, given, expected) => {
  expect(coerceLobbySettings(tier, gameType, format, given)).toMatchObject(expected);
});

test("missing settings get the format's defaults", () => {
  expect(coerceLobbySettings('casual', 'MTG', 'commander', null)).toMatchObject({ startingHealth: 40 });
});

test('settings without a rule stay unchanged, and a Dice Throne lobby loses its deck mode', () => {
  const given = { characterSlug: 'monk', deckMode: 'select' } as const;
  const coerced = coerceLobbySettings('casual', 'DICE_THRONE', 'bring3ban1', given);
  expect(coerced.characterSlug).toBe('monk');
  // Dice Throne has no rule for deck modes, so the key is dropped although `select` is valid in
  // card games.
  expect(coerced).not.toHaveProperty('deckMode');
});

// No constraints are found for `core` in MTG, so there is nothing to fit the values to and even a
// health of -5 is kept.
test('for an unknown format only the tier and the format itself are set', () => {
  const given = { startingHealth: -5, deckMode: 'select' } as const;
  expect(coerceLobbySettings('ranked', 'MTG', 'core', given)).toEqual({
    ...given,
    tier: 'ranked',
    ranked: true,
    format: 'core',
  });
});
