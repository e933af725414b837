/*
 * Checks filtering, order and rounding of the series.
 */
import { expect, test } from 'vitest';
import { cumulativeWinRateSeries } from './win-rate-series';

test('the series starts with the oldest of the last decided games', () => {
  const results = ['WIN', 'DRAW', 'LOSS', 'WIN', 'LOSS'];
  const games = results.flatMap((result) => [
    { characterSlug: 'monk', result },
    { characterSlug: 'thor', result: 'WIN' },
  ]);
  // The draw and the oldest loss drop out, which leaves 1 of 1, 1 of 2 and 2 of 3.
  const rates = cumulativeWinRateSeries(games, 'monk', 3).map((point) => point.cumulativeWinRate);
  expect(rates).toEqual([100, 50, 67]);
});
