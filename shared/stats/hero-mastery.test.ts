/*
 * Checks the limits for mastery and for the best win rate.
 */
import { expect, test } from 'vitest';
import { masteryCounts } from './hero-mastery';

test("mastery requires ten games, and draws don't lower the win rate", () => {
  // 5 wins in 9 decided games are 55.6%, enough for mastery, though 5 of all 10 games are only
  // 50%.
  const mastered = { gamesPlayed: 10, wins: 5, losses: 4 };
  const tooFew = { gamesPlayed: 9, wins: 9, losses: 0 };
  const drawsOnly = { gamesPlayed: 10, wins: 0, losses: 0 };
  expect(masteryCounts([mastered, tooFew, drawsOnly])).toEqual({ played: 3, topWinRate: 50, mastered: 1 });
  expect(masteryCounts([tooFew])).toEqual({ played: 1, topWinRate: null, mastered: 0 });
});
