/*
 * Covers a wrong type ('5'), a real zero, an absent key and absent stats; only real numbers
 * survive.
 */
import { expect, test } from 'vitest';
import { statTiles } from './stat-tiles';

test('a missing number is null', () => {
  const values = (stats: unknown) => statTiles(stats).map(({ value }) => value);
  expect(values({ activeEvents: 3, openSignups: '5', shopFollowers: 0 })).toEqual([3, null, 0, null]);
  expect(values(null)).toEqual([null, null, null, null]);
});
