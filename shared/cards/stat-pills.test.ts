/*
 * Checks which numbers of a card are shown as pills, and under which label, for several games.
 */
import { expect, test } from 'vitest';
import { statPills } from './stat-pills';

// A lore of 9 is capped at six pips, and the string "2" gets none. A 0 is a known value and is
// shown, while missing fields leave no pill.
test.each([
  ['LORCANA', { lore: 9, strength: 0 }, ['Lore 9 ······', 'Str 0 ']],
  ['lorcana', { lore: '2' }, ['Lore 2 ']],
  ['MTG', { power: '*' }, []],
  ['MTG', { power: 0, toughness: 4 }, ['P/T 0/4 ']],
  ['YU_GI_OH', { atk: 2500, def: '?', level: 7 }, ['ATK 2500 ', 'DEF ? ', 'Lv 7 ']],
  ['ONE_PIECE_TCG', { type: 'LEADER', power: 5000, cost: 5 }, ['Power 5000 ', 'Life 5 ']],
  ['ONE_PIECE_TCG', { type: 'Character', counter: 1000, cost: 2 }, ['Counter 1000 ', 'DON!! 2 ']],
  ['RIFTBOUND', { might: 3, cost: 4 }, ['Might 3 ', 'Energy 4 ']],
  ['POKEMON_TCG', { power: 1 }, []],
  ['MTG', null, []],
])('the stat pills of %s for %j', (game, card, pills) => {
  // Writes each pill as one string, with a dot for each pip, so that a failure is easy to read.
  const shown = statPills(card, game).map(
    ({ label, value, pips }) => `${label} ${value} ${'·'.repeat(pips)}`,
  );
  expect(shown).toEqual(pills);
});
