/*
 * Reduces each action to its id plus shop, which checks the order and the chosen shop together. In
 * the last case editing picks shop b, while creating events picks a, the first that permits it.
 */
import { expect, test } from 'vitest';
import { ctaFor } from './quick-actions';

test.each([
  [null, ['submit-shop', 'create-tournament']],
  [{ shops: 'none' }, ['submit-shop', 'create-tournament']],
  [
    { shops: [null, { id: 'a', viewerCan: ['event.create'] }] },
    ['submit-shop', 'create-tournament', 'create-event a'],
  ],
  [
    {
      shops: [
        { id: 'a', viewerCan: ['event.create'] },
        { id: 'b', viewerCan: ['shop.edit', 'event.create'] },
      ],
    },
    ['edit-shop b', 'create-tournament', 'create-event a'],
  ],
])('%j offers %j', (hub, actions) => {
  expect(ctaFor(hub).map(({ id, shopId }) => (shopId ? `${id} ${shopId}` : id))).toEqual(actions);
});
