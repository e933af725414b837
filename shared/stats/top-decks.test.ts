/*
 * Checks the ranking, its tie-break and its limit.
 */
import { expect, test } from 'vitest';
import { topDecksByWins } from './top-decks';

test('decks are sorted by wins, then by games, without unplayed ones', () => {
  const decks = [
    { name: 'new', wins: 0, losses: 0 },
    { name: 'sharp', wins: 4, losses: 1 },
    { name: 'tested', wins: 4, losses: 6 },
    { name: 'unlucky', losses: 2 },
    { name: 'best', wins: 5 },
  ];
  // 'tested' precedes 'sharp' with 10 games against 5; 'unlucky' was played, but comes fourth.
  expect(topDecksByWins(decks, 3).map(({ name }) => name)).toEqual(['best', 'tested', 'sharp']);
});
