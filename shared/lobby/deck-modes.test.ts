import { expect, test } from 'vitest';
import { deckCountValid } from './deck-modes';

test.each([
  ['select', [0, 1]],
  ['bring3ban1', [3]],
  ['random', [2, 3, 25]],
  ['draft', []],
])('the deck mode %s takes %o decks', (mode, counts) => {
  expect([0, 1, 2, 3, 25, 26].filter((count) => deckCountValid(mode, count))).toEqual(counts);
});
