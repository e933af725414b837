/*
 * Checks which values `safeRouteId` passes through and which become null.
 */
import { expect, test } from 'vitest';
import { safeRouteId } from './ids';

test('ids from deep links are only accepted if they are safe in a URL', () => {
  expect(safeRouteId('shop_1-A')).toBe('shop_1-A');
  // The limit is 64 characters.
  for (const unsafe of ['', 'a/b', '../a', 'a'.repeat(65), 7]) expect(safeRouteId(unsafe)).toBeNull();
});
