/*
 * Covers how the main game is chosen and which games count as played.
 */
import { expect, test } from 'vitest';
import { mainGameOf, playedGamesOnly } from './played-games';

const games = (gamesPlayed: unknown) => ({ gamesPlayed });

// In the second case the text '9' doesn't count, and the tie at 3 follows `PLAYABLE_GAME_TYPES`,
// not the order of the object.
test.each([
  ['LORCANA', { MTG: games(3) }, 'LORCANA'],
  ['OTHER', { MTG: games(3), POKEMON_TCG: games(3), KAPOW: games('9') }, 'POKEMON_TCG'],
  [null, { MTG: games(0) }, 'DICE_THRONE'],
  [null, undefined, 'DICE_THRONE'],
])('with %j chosen and %j played the main game is %s', (explicit, byGame, main) => {
  expect(mainGameOf(explicit, byGame)).toBe(main);
});

test('games that were never played are left out', () => {
  expect(playedGamesOnly({ MTG: games(3), LORCANA: games(0) })).toEqual({ MTG: games(3) });
  expect(playedGamesOnly(null)).toEqual({});
});
