/*
 * Checks how the console copes with sparse House data and which tabs a set of permissions opens.
 */
import { expect, test } from 'vitest';
import { houseConsoleTabs, houseRowModel } from './house-console';

test('a House is listed even if the service omits most fields', () => {
  expect(houseRowModel({ id: 'owls', memberCount: 1, role: 'OFFICER', imageUrl: '' })).toEqual({
    id: 'owls',
    name: '',
    tag: '',
    emblemColor: '',
    imageUrl: null,
    roleLabel: 'Moderator',
    memberCount: 1,
    pendingCount: 0,
    meta: '1 member · Public',
  });
  expect(houseRowModel({ id: 'owls', memberCount: 12, visibility: 'PRIVATE' })?.meta).toBe(
    '12 members · Private',
  );
  // A name alone isn't enough; without an id there is no row.
  expect(houseRowModel({ name: 'Owls' })).toBeNull();
});

// The third case gives its permissions in another order than the tabs, which shows that the result
// keeps the tabs' order. The last passes a bare text instead of a list and opens nothing.
test.each([
  [['members.invite'], []],
  [['members.ban'], ['members', 'bans']],
  [
    ['settings.edit', 'feed.pin', 'events.manage', 'announcements.manage', 'members.approve'],
    ['requests', 'announcements', 'events', 'feed', 'settings'],
  ],
  ['settings.edit', []],
])('%j opens the tabs %j', (permissions, tabs) => {
  expect(houseConsoleTabs(permissions).map(({ id }) => id)).toEqual(tabs);
});
