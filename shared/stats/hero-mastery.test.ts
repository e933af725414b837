import { expect, test } from 'vitest';
import { masteryCounts } from './hero-mastery';
import { cumulativeWinRateSeries } from './win-rate-series';

test('mastery takes ten games, of which draws do not lower the win rate', () => {
  const mastered = { gamesPlayed: 10, wins: 5, losses: 4 };
  const tooFew = { gamesPlayed: 9, wins: 9, losses: 0 };
  const drawsOnly = { gamesPlayed: 10, wins: 0, losses: 0 };
  expect(masteryCounts([mastered, tooFew, drawsOnly])).toEqual({ played: 3, topWinRate: 50, mastered: 1 });
  expect(masteryCounts([tooFew])).toEqual({ played: 1, topWinRate: null, mastered: 0 });
});

test('the win-rate line runs from the oldest of the last decided games', () => {
  const results = ['WIN', 'DRAW', 'LOSS', 'WIN', 'LOSS'];
  const games = results.flatMap((result) => [
    { characterSlug: 'monk', result },
    { characterSlug: 'thor', result: 'WIN' },
  ]);
  const rates = cumulativeWinRateSeries(games, 'monk', 3).map((point) => point.cumulativeWinRate);
  expect(rates).toEqual([100, 50, 67]);
});
