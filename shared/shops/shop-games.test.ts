/*
 * Checks that shop spellings map to slugs, and that unknown names are only folded.
 */
import { expect, test } from 'vitest';
import { canonicalShopGame, SHOP_SUBMIT_GAME_OPTIONS } from './shop-games';

test.each([
  ['  Magic: The Gathering ', 'mtg'],
  ['Pokémon TCG', 'pokemon'],
  ['Yu-Gi-Oh!', 'yugioh'],
  [' Café International™', 'cafe international™'],
  ['constructor', 'constructor'],
  [null, ''],
])('the name %j has the slug %j', (name, game) => {
  expect(canonicalShopGame(name)).toBe(game);
});

test('every game of the form has a unique slug', () => {
  // The last option, "Other Board Games", is left out because it has no alias and would keep its
  // spaces.
  const own = SHOP_SUBMIT_GAME_OPTIONS.slice(0, -1).map(({ value }) => canonicalShopGame(value));
  expect(own).toHaveLength(19);
  expect(new Set(own).size).toBe(19);
  expect(own.filter((slug) => !/^[a-z0-9-]+$/.test(slug))).toEqual([]);
});
