/*
 * Only the exact placeholder form, with eight lowercase hex digits, is replaced; near misses are
 * shown unchanged.
 */
import { expect, test } from 'vitest';
import { displayPlayerName } from './deleted-players';

test.each([
  ['deleted_0a1b2c3d', 'Deleted player'],
  ['deleted_0A1B2C3D', 'deleted_0A1B2C3D'],
  ['deleted_0a1b2c3', 'deleted_0a1b2c3'],
  [null, ''],
])('the player %j is shown as %j', (name, shown) => {
  expect(displayPlayerName(name)).toBe(shown);
});
