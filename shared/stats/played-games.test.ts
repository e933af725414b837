import { expect, test } from 'vitest';
import { mainGameOf, playedGamesOnly } from './played-games';
import { topDecksByWins } from './top-decks';
import { pctOrNull } from './win-rate';

const games = (gamesPlayed: unknown) => ({ gamesPlayed });

test.each([
  ['LORCANA', { MTG: games(3) }, 'LORCANA'],
  ['OTHER', { MTG: games(3), POKEMON_TCG: games(3), KAPOW: games('9') }, 'POKEMON_TCG'],
  [null, { MTG: games(0) }, 'DICE_THRONE'],
  [null, undefined, 'DICE_THRONE'],
])('with %j chosen and %j played the main game is %s', (explicit, byGame, main) => {
  expect(mainGameOf(explicit, byGame)).toBe(main);
});

test('games, rates and decks that were never played are left out', () => {
  expect(playedGamesOnly({ MTG: games(3), LORCANA: games(0) })).toEqual({ MTG: games(3) });
  expect(playedGamesOnly(null)).toEqual({});
  expect([pctOrNull(0.625, 8), pctOrNull(0, 0), pctOrNull(null, 8)]).toEqual([63, null, null]);
  const decks = [
    { name: 'new', wins: 0, losses: 0 },
    { name: 'sharp', wins: 4, losses: 1 },
    { name: 'tested', wins: 4, losses: 6 },
    { name: 'unlucky', losses: 2 },
    { name: 'best', wins: 5 },
  ];
  expect(topDecksByWins(decks, 3).map(({ name }) => name)).toEqual(['best', 'tested', 'sharp']);
});
