import { expect, test } from 'vitest';
import { topDecksByWins } from './top-decks';

test('of the decks that were played those that won most come first, of equal ones the most tested', () => {
  const decks = [
    { name: 'new', wins: 0, losses: 0 },
    { name: 'sharp', wins: 4, losses: 1 },
    { name: 'tested', wins: 4, losses: 6 },
    { name: 'unlucky', losses: 2 },
    { name: 'best', wins: 5 },
  ];
  expect(topDecksByWins(decks, 3).map(({ name }) => name)).toEqual(['best', 'tested', 'sharp']);
});
