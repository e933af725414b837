import { expect, test } from 'vitest';
import { safeRouteId } from './ids';

test('only ids that are harmless in an address come out of a deep link', () => {
  expect(safeRouteId('shop_1-A')).toBe('shop_1-A');
  for (const unsafe of ['', 'a/b', '../a', 'a'.repeat(65), 7]) expect(safeRouteId(unsafe)).toBeNull();
});
