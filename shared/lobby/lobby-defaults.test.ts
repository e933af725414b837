/*
 * Checks how a new lobby gets its settings, what survives a change of match type, and the labels
 * and timer changes built from settings. The expected numbers come from the real format table, so
 * a changed default there has to be changed here as well.
 */
import { expect, test } from 'vitest';
import {
  defaultLobbySettings,
  firstAllowedFormat,
  lobbySettingsTier,
  rankedHeroBlock,
  settingsForTier,
  startValueFieldSpec,
} from './lobby-defaults';
import { startFromDeckLabel, startValuesSummary, timerLabel, timerPatch } from './setting-texts';

test('a new lobby gets settings that its match type allows', () => {
  expect(defaultLobbySettings('unranked', 'DICE_THRONE')).toMatchObject({
    format: 'bring3ban1',
    selectionMode: 'draft',
    startingHealth: 50,
    timerEnabled: false,
    diceInputMethod: 'manual',
    maxPlayers: 2,
  });
  // Ranked doesn't allow "select-hero", so the format falls back to "bring3ban1", and the
  // selection mode follows the new format.
  expect(defaultLobbySettings('ranked', 'DICE_THRONE', 'select-hero')).toMatchObject({
    format: 'bring3ban1',
    selectionMode: 'draft',
    ranked: true,
  });
  expect(defaultLobbySettings('unranked', 'MTG')).toMatchObject({
    format: 'standard',
    startingHealth: 20,
    deckMode: 'select',
    matchLength: 'bo1',
  });
  // No format of this game passes the tier check, so there is nothing to build settings from.
  expect(defaultLobbySettings('unranked', 'KAPOW')).toBeNull();
  expect(firstAllowedFormat('ranked', 'KAPOW')).toBeNull();
});

test('changing the match type keeps the settings that the new one allows', () => {
  const casual = defaultLobbySettings('casual', 'DICE_THRONE', 'select-hero', { startingHealth: 33 });
  expect(casual).toMatchObject({ startingHealth: 33, selectionMode: 'pick' });
  // Ranked refuses the casual lobby's "select-hero", so all settings restart from the defaults:
  // the health of 33 is lost and becomes 50 again.
  expect(settingsForTier('ranked', 'DICE_THRONE', casual ?? {})).toMatchObject({
    format: 'bring3ban1',
    startingHealth: 50,
  });
});

test.each([
  ['DICE_THRONE', 'bring3ban1', 'Starting HP', 50],
  ['LORCANA', 'core', 'Lore goal', 20],
  ['MTG', 'standard', 'Starting Life', 20],
  ['STAR_WARS_UNLIMITED', 'premier', 'Base HP', 30],
  ['RIFTBOUND', 'duel', 'Victory score', 8],
] as const)('the start value of %s %s', (gameType, format, label, fallback) => {
  expect(startValueFieldSpec(gameType, format)).toEqual({ label, fallback });
});

test('labels of timers and other settings', () => {
  expect([timerLabel(0, 'sec'), timerLabel(90, 'sec'), timerLabel(50, 'min')]).toEqual([
    'Off',
    '90 s',
    '50 min',
  ]);
  // Turning the timer off must leave a usable duration: 0 is replaced by the standby value of 30,
  // while 45 is kept.
  expect(timerPatch(0, { timerDuration: 0 })).toEqual({ timerEnabled: false, timerDuration: 30 });
  expect(timerPatch(0, { timerDuration: 45 })).toEqual({ timerEnabled: false, timerDuration: 45 });
  // A valid tier wins over the ranked flag, which counts only when there is no such tier.
  expect(lobbySettingsTier({ tier: 'casual', ranked: true })).toBe('casual');
  expect(lobbySettingsTier({ ranked: true })).toBe('ranked');
  expect(rankedHeroBlock('DICE_THRONE', 2)).toBe('Ranked needs 3+ owned heroes (you have 2)');
  expect(startFromDeckLabel('ranked', 'ONE_PIECE_TCG', 'standard')).toBe("From your deck's Leader");
  const seat = (id: string, maxHealth = 20) => ({ id, maxHealth });
  expect(startValuesSummary([seat('a'), seat('b')], 'a')).toBe('You 20 · Opponent 20');
  // Opponents are numbered among themselves in seat order, so the player's own seat in the middle
  // doesn't use up a number.
  expect(startValuesSummary([seat('b'), seat('a'), seat('c')], 'a')).toBe(
    'Opponent 1 20 · You 20 · Opponent 2 20',
  );
  // A maximum health of 0 means that the value isn't known yet, and one such player is enough to
  // drop the whole summary.
  expect(startValuesSummary([seat('a'), seat('b', 0)], 'a')).toBeNull();
});
