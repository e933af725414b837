/*
 * Checks the game catalog and the functions that read it, both for known games and for values that
 * aren't games.
 */
import { expect, test } from 'vitest';
import { gameCategory, gameLabel, isOtherDiceBattler, isWebcamGame, TABLE } from './catalog';

/**
 * Includes a key in the wrong case and the name of an inherited object property, neither of which
 * may match an entry.
 */
const NO_GAMES = ['', 'mtg', 'toString', null, undefined, 7];

test('an unknown game gets the defaults, and its label is returned unchanged', () => {
  for (const value of NO_GAMES) {
    expect(gameLabel(value)).toBe(value);
    expect(isWebcamGame(value)).toBe(false);
    expect(gameCategory(value)).toBeNull();
    expect(isOtherDiceBattler(value)).toBe(false);
  }
});

test('the catalog lists Magic before Pokémon, and only webcam games have content packs', () => {
  const entries = Object.entries(TABLE);
  // Objects keep the order in which such keys are written, so moving an entry in the table fails
  // here. `GAME_TYPES` has its own order, with Pokémon before Magic.
  expect(entries.slice(0, 3).map(([game]) => game)).toEqual(['DICE_THRONE', 'MTG', 'POKEMON_TCG']);
  expect(entries.filter(([, entry]) => entry.webcam)).toHaveLength(8);
  // An empty result means that both flags agree for every game.
  expect(entries.filter(([, entry]) => entry.webcam !== entry.pack)).toEqual([]);
});

test('isOtherDiceBattler is true for all dice games except Dice Throne', () => {
  expect(Object.keys(TABLE).filter(isOtherDiceBattler)).toEqual([
    'KAPOW',
    'MARVEL_DICE_MASTERS',
    'SUMMONER_WARS_2E',
    'SKULK_HOLLOW',
    'UNMATCHED',
  ]);
});
