/*
 * Checks how a summary becomes formatted figures; the input passes the service's schema first, as
 * it does in the app.
 */
import { parse } from 'valibot';
import { expect, test } from 'vitest';
import { PlayerStatsSummary } from '#shared/api/stats';
import { playerStats } from './player-stats';

// Only decided games count: 2 wins of 2 + 1 give 66.7%, although 4 were played.
test.each([
  [{ gamesPlayed: 4, wins: 2, losses: 1 }, '66.7%'],
  [{ gamesPlayed: 3, wins: 0, losses: 0 }, '0%'],
])('the win rate for %j is %s', (combined, winRate) => {
  expect(playerStats(parse(PlayerStatsSummary, { combined }))).toEqual({
    rating: '—',
    winRate,
    gamesPlayed: combined.gamesPlayed,
  });
});

test('the rating is the one for all games together', () => {
  const player = { skillRatings: { MTG: 1333 }, eloRating: 1200 };
  expect(playerStats(parse(PlayerStatsSummary, { player })).rating).toBe('1200');
});
