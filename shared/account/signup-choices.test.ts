/*
 * Follows one selection through several toggles, each starting from the state that an earlier one
 * returned.
 */
import { expect, test } from 'vitest';
import { type GamePickState, SHOP_OWNER_PICK, toggleGamePick } from './signup-choices';

test('games and the shop-owner tile exclude each other', () => {
  const none: GamePickState = { games: [], shopOwnerOnly: false };
  const shopOwner = toggleGamePick({ games: ['MTG'], shopOwnerOnly: false }, SHOP_OWNER_PICK);
  expect(shopOwner).toEqual({ games: [], shopOwnerOnly: true });
  expect(toggleGamePick(shopOwner, SHOP_OWNER_PICK)).toEqual(none);

  // The first game clears the shop-owner flag, and the second is appended; removing "MTG"
  // afterwards leaves "KAPOW" alone.
  const two = toggleGamePick(toggleGamePick(shopOwner, 'MTG'), 'KAPOW');
  expect(two).toEqual({ games: ['MTG', 'KAPOW'], shopOwnerOnly: false });
  expect(toggleGamePick(two, 'MTG').games).toEqual(['KAPOW']);
});
