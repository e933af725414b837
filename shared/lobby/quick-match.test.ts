/*
 * Checks the settings of quick-match entries: how a style changes them, and which combinations of
 * tier, format and style give null.
 */
import { expect, test } from 'vitest';
import { lobbyConfigFor } from './quick-match';

test('an unranked queue entry keeps random heroes', () => {
  // The random style brings its own format, so the requested "select-hero" gives way to
  // "bring3ban1".
  expect(lobbyConfigFor('unranked', 'DICE_THRONE', 'select-hero', 'random')).toEqual({
    gameType: 'DICE_THRONE',
    mode: '1v1',
    maxPlayers: 2,
    format: 'bring3ban1',
    tier: 'unranked',
    ranked: false,
    selectionMode: 'random',
    startingHealth: 50,
    timerEnabled: true,
    timerDuration: 30,
    matchLength: 'bo1',
    diceInputMethod: 'cv',
  });
});

// A card game keeps the requested format. Its timer is off, yet the duration holds the standby
// value of 30.
test('in card games the selected style becomes the deck mode', () => {
  expect(lobbyConfigFor('ranked', 'MTG', 'commander', 'bring3ban1')).toMatchObject({
    format: 'commander',
    deckMode: 'bring3ban1',
    ranked: true,
    timerEnabled: false,
    timerDuration: 30,
  });
});

// The ranked rows fail because of their style, the casual ones because of their format.
test.each([
  ['ranked', 'DICE_THRONE', 'bring3ban1', 'random'],
  ['ranked', 'MTG', 'standard', 'select'],
  ['casual', 'RIFTBOUND', 'ffa3', 'select'],
  ['casual', 'LORCANA', 'standard', 'select'],
] as const)('%s %s %s refuses %s', (tier, gameType, format, style) => {
  expect(lobbyConfigFor(tier, gameType, format, style)).toBeNull();
});
