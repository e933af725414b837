/*
 * Checks the rows that sum up a format or a chosen match. A format alone shows what it offers,
 * such as ranked play, while chosen settings show their own timer and tier instead. The first two
 * tests also fix the order of the rows.
 */
import { expect, test } from 'vitest';
import { formatSummaryRows, quickMatchSummaryRows } from './format-summary';
import { lobbyConfigFor } from './quick-match';

test('the summary of a format lists what it offers', () => {
  // The game's extra rows, here `mana` and `commanderDamage`, stand between the opening hand and
  // the first player. `toEqual` ignores undefined properties, so a row without a hint matches even
  // if the key exists.
  expect(formatSummaryRows('MTG', 'commander')).toEqual([
    { key: 'players', label: 'Players', value: '2 players · 1v1', hint: 'Quick Match: 1v1' },
    { key: 'start', label: 'Life', value: '40' },
    { key: 'hand', label: 'Opening hand', value: '7 cards' },
    { key: 'mana', label: 'Mana', value: 'From lands', hint: 'None at the start' },
    { key: 'commanderDamage', label: 'Commander damage', value: '21 loses', hint: 'From a single commander' },
    { key: 'firstPlayer', label: 'First player', value: 'High die roll' },
    { key: 'matchLength', label: 'Match length', value: 'Best of 1' },
    { key: 'timer', label: 'Turn timer', value: 'No turn timer' },
    { key: 'ranked', label: 'Ranked', value: 'Available' },
  ]);
});

test('the summary of a match lists its settings', () => {
  const settings = lobbyConfigFor('unranked', 'DICE_THRONE', 'bring3ban1', 'random');
  const rows = quickMatchSummaryRows('DICE_THRONE', settings ?? {}, { dtStyle: 'random' });
  expect(rows.map(({ key, value }) => [key, value])).toEqual([
    ['players', '2 players · 1v1'],
    ['start', '50'],
    ['hand', '4 cards'],
    ['cp', '2 (max 15)'],
    ['firstPlayer', 'Roll a d20, high goes first'],
    ['matchLength', 'Best of 1'],
    ['timer', '30 s'],
    ['tier', 'Unranked'],
    ['dtStyle', 'Random Hero'],
  ]);
});

test('some rows depend on the format and the settings', () => {
  // Lorcana counts up, so the chosen 25 replaces the default as the goal rather than as the
  // starting value. Its timer is shown in minutes, while the Dice Throne match above uses seconds.
  const quick = { startingHealth: 25, timerEnabled: true, timerDuration: 45 };
  expect(formatSummaryRows('LORCANA', 'core', { quick })).toEqual(
    expect.arrayContaining([
      { key: 'start', label: 'Lore', value: '0 → 25 to win' },
      { key: 'timer', label: 'Turn timer', value: '45 min' },
    ]),
  );
  expect(formatSummaryRows('RIFTBOUND', 'ffa3')[0]).toEqual({
    key: 'players',
    label: 'Players',
    value: '3 players',
    hint: 'Create Lobby only, not in Quick Match',
  });
  expect(formatSummaryRows('DICE_THRONE', 'select-hero')).toContainEqual({
    key: 'ranked',
    label: 'Ranked',
    value: 'Available',
  });
  // An unknown format and missing settings both give an empty list, not an error.
  expect(formatSummaryRows('LORCANA', 'standard', null)).toEqual([]);
  expect(quickMatchSummaryRows('LORCANA', null)).toEqual([]);
});
