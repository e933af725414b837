/*
 * Checks which navigation item is marked for a path, using the real sections and footer items.
 */
import { expect, test } from 'vitest';
import { activeNavKey } from './active-nav-key';
import { FOOTER_ITEMS, shownSections } from './nav-sections';

const itemsFor = (hasShops: boolean) => [
  ...shownSections(hasShops).flatMap(({ items }) => items),
  ...FOOTER_ITEMS,
];

// "/lobbies" belongs to home by adoption, but "/lobbiesque" doesn't, since whole segments are
// compared. "/profile" has no item.
test.each([
  ['/', 'home'],
  ['/lobbies', 'home'],
  ['/encyclopedia/matchups', 'codex'],
  ['/settings/camera', 'settings'],
  ['/social/chats/42', 'social-hub'],
  ['/lfg', 'social-hub'],
  ['/community/browse', 'social-hub'],
  ['/tournament/organize/new', 'events'],
  ['/store/s1/events', 'store-hub'],
  ['/profile', null],
  ['/lobbiesque', null],
])('on %s the current navigation item is %s', (path, key) => {
  expect(activeNavKey(path, itemsFor(true))).toBe(key);
});

test('without a shop, there is no item for the store hub', () => {
  // With the shop item gone, nothing else may claim the path.
  expect(activeNavKey('/store/s1', itemsFor(false))).toBeNull();
});
