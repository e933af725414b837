/*
 * Pins the button that a viewer is offered for a House, its rows in the order in which
 * `houseJoinAction` decides; a code is needed for the action 'code' and for no other.
 */
import { expect, test } from 'vitest';
import { houseJoinAction } from './join-action';

test.each([
  [{ isOwner: true, membershipStatus: 'ACTIVE' }, 'none'],
  [{ membershipStatus: 'ACTIVE', visibility: 'PRIVATE' }, 'leave'],
  [{ membershipStatus: 'PENDING', joinPolicy: 'OPEN' }, 'pending'],
  [{ visibility: 'PRIVATE', joinPolicy: 'OPEN' }, 'code'],
  [{ joinPolicy: 'INVITE' }, 'code'],
  [{ joinPolicy: 'OPEN' }, 'join'],
  [{ joinPolicy: 'REQUEST' }, 'request'],
  [null, 'request'],
])('%j offers to %s', (house, action) => {
  const offer = houseJoinAction(house);
  expect(offer.action).toBe(action);
  expect(offer.needsCode).toBe(action === 'code');
});
