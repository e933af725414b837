/*
 * Checks which badge a shop gets from its list of tournaments: none for an empty list, otherwise
 * depending on whether one entry is confirmed.
 */
import { expect, test } from 'vitest';
import { shopVerificationBadge } from './verification-badge';

test('one verified tournament is enough for the badge', () => {
  expect(shopVerificationBadge([])).toBeNull();
  expect(shopVerificationBadge([{ verified: false }, {}])).toEqual({
    label: 'Awaiting shop approval',
    verified: false,
  });
  expect(shopVerificationBadge([{}, { verified: true }])).toEqual({
    label: 'Verified by shop',
    verified: true,
  });
});
