/*
 * Checks the fixed order of the rows and the values that stand in for missing counts.
 */
import { expect, test } from 'vitest';
import { surfaceStatRows } from './surface-stats';

test('every surface has a row, and a win rate once there were games', () => {
  // 2 wins of 3 games round to 67.
  const rows = surfaceStatRows({ throne_room: { gamesPlayed: 3, wins: 2 } });
  expect(rows.map(({ label, games, losses, winRate, pct }) => [label, games, losses, winRate, pct])).toEqual([
    ['Online', 0, 0, null, 0],
    ['In Person', 3, 0, 67, 67],
    ['Casual', 0, 0, null, 0],
  ]);
  expect(surfaceStatRows(null)).toHaveLength(3);
});
