import { expect, test } from 'vitest';
import { playerStats } from './player-stats';

test.each([
  [{ gamesPlayed: 4, wins: 2, losses: 1 }, '66.7%'],
  [{ gamesPlayed: 3, wins: 0, losses: 0 }, '0%'],
])('%j is a win rate of %s', (combined, winRate) => {
  expect(playerStats({ player: { eloRating: null }, combined })).toEqual({
    rating: '—',
    winRate,
    gamesPlayed: combined.gamesPlayed,
  });
});
