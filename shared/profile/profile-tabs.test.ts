/*
 * Checks that the collection tab is offered to the owner only, and that a request for a tab that
 * isn't offered opens the overview.
 */
import { expect, test } from 'vitest';
import { normalizeProfileTab, profileTabsFor } from './profile-tabs';

test('a visitor sees no collection', () => {
  expect(profileTabsFor(true)).toHaveLength(7);
  expect(profileTabsFor(false).map(({ id }) => id)).not.toContain('collection');
});

// "stats" isn't an id, as the tab is called "game-stats".
test.each([
  ['collection', true, 'collection'],
  ['collection', false, 'overview'],
  ['stats', true, 'overview'],
  [null, true, 'overview'],
])('the requested tab %s (owner: %s) opens %s', (requested, isOwner, tab) => {
  expect(normalizeProfileTab(requested, isOwner)).toBe(tab);
});
