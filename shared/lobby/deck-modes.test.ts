/*
 * Checks how many decks each mode accepts and which decks fit a lobby's format.
 */
import { expect, test } from 'vitest';
import { deckCountValid, deckMatchesFormat } from './deck-modes';

// The counts lie on and beside the limits, such as 25 and 26 for `random`. `draft` is a mode for
// heroes, so it accepts no count at all.
test.each([
  ['select', [0, 1]],
  ['bring3ban1', [3]],
  ['random', [2, 3, 25]],
  ['draft', []],
])('the deck mode %s takes %o decks', (mode, counts) => {
  expect([0, 1, 2, 3, 25, 26].filter((count) => deckCountValid(mode, count))).toEqual(counts);
});

test('a deck matches only formats of its own game, and no deck matches nothing', () => {
  const deck = { gameType: 'MTG', formatId: 'modern' };
  expect(deckMatchesFormat(deck, 'MTG', 'modern')).toBe(true);
  expect(deckMatchesFormat(deck, 'MTG', 'legacy')).toBe(false);
  expect(deckMatchesFormat({ ...deck, formatId: null }, 'MTG', 'legacy')).toBe(true);
  expect(deckMatchesFormat(null, 'MTG', 'modern')).toBe(false);
});
