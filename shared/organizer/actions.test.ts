/*
 * Checks which shop is picked for an action when the list holds unusable entries.
 */
import { expect, test } from 'vitest';
import { firstWithAction } from './actions';

test('returns the first shop that grants the action, and ignores invalid entries', () => {
  const closed = { id: 'a', viewerCan: 'shop.edit' };
  const open = { id: 'b', viewerCan: ['shop.edit'] };
  // `toBe` compares identity, so returning the equal copy after `open` would fail.
  expect(firstWithAction([null, closed, open, { ...open }], 'shop.edit')).toBe(open);
  expect(firstWithAction([closed], 'shop.edit')).toBeNull();
  expect(firstWithAction(null, 'shop.edit')).toBeNull();
});
