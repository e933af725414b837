/*
 * Checks the lists, names and pack ids of the games against fixed values, so adding or reordering
 * games means changing the numbers here.
 */
import { expect, test } from 'vitest';
import { GAME_TYPE_ORDER, MINIS_GAME_TYPES, WEBCAM_GAME_TYPES } from './game-lists';
import { GAME_SHORT_NAMES } from './game-names';
import { gamePackId, gameTypeForPackId } from './game-packs';

test('the games are listed in this order: online games, dice battlers, miniatures', () => {
  expect(WEBCAM_GAME_TYPES).toHaveLength(8);
  expect(GAME_TYPE_ORDER).toHaveLength(19);
  // Eight webcam games and KAPOW fill positions 0 to 8, and the miniatures start at 13, which
  // leaves 19 - 13 = 6 of them.
  expect(GAME_TYPE_ORDER.slice(0, 9)).toEqual([...WEBCAM_GAME_TYPES, 'KAPOW']);
  expect(GAME_TYPE_ORDER.slice(13)).toEqual(MINIS_GAME_TYPES);
});

test('long names have a short version', () => {
  expect(GAME_SHORT_NAMES).toMatchObject({
    STAR_WARS_UNLIMITED: 'Star Wars',
    STAR_WARS_LEGION: 'SW: Legion',
  });
});

test.each([
  ['dice-throne', 'DICE_THRONE'],
  ['swu', 'STAR_WARS_UNLIMITED'],
  ['', null],
  ['leftover', null],
])('the pack %j belongs to the game %j', (packId, gameType) => {
  expect(gameTypeForPackId(packId)).toBe(gameType);
});

// 'toString' stands for names that plain objects inherit: a simple property access would find a
// function there.
test('every game has a pack id, which may be empty, and other values have none', () => {
  expect(['MTG', 'KAPOW', 'toString'].map(gamePackId)).toEqual(['mtg', '', undefined]);
});
