/*
 * Checks the rules on House members: who may act on whom, who counts as staff, who may post, and
 * how the date of a ban reads.
 */
import { expect, test } from 'vitest';
import { hasStaffGrants, houseBanDate, houseMemberActions, houseMembersCanPost } from './house-members';

const ALL = ['members.promote', 'members.kick', 'members.ban', 'ownership.transfer'];

// A permission alone isn't enough, as the viewer must also outrank the target. An officer with all
// four still can't change roles or transfer, and 'GHOST' has no rank, so not even the owner may
// act on it.
test.each([
  ['OWNER', ALL, 'OFFICER', 'role kick ban transfer'],
  ['OWNER', ['members.promote', 'ownership.transfer'], 'MEMBER', 'role transfer'],
  ['OWNER', ALL, 'OWNER', ''],
  ['OWNER', ALL, 'GHOST', ''],
  ['OFFICER', ALL, 'EVENT_ORGANIZER', 'kick ban'],
  ['OFFICER', ALL, 'OFFICER', ''],
  ['OFFICER', ALL, 'OWNER', ''],
  ['OWNER', 'members.kick', 'MEMBER', ''],
])('the actions of %s with %j on %s are %j', (viewer, permissions, target, allowed) => {
  const actions = Object.entries(houseMemberActions(viewer, permissions, target));
  // Joined in the order of the returned object's keys, so reordering those would break the
  // expected texts.
  expect(
    actions
      .filter(([, may]) => may)
      .map(([action]) => action)
      .join(' '),
  ).toBe(allowed);
});

test("a member who may only invite isn't staff", () => {
  // A bare text isn't a list and grants nothing, even when it names a staff permission.
  expect([['members.invite'], ['members.invite', 'code.view'], [], 'code.view'].map(hasStaffGrants)).toEqual([
    false,
    true,
    false,
    false,
  ]);
});

test('members may post unless the House forbids it', () => {
  expect(houseMembersCanPost(null)).toBe(true);
  expect(houseMembersCanPost({})).toBe(true);
  expect(houseMembersCanPost({ membersCanPost: false })).toBe(false);
});

test.each([
  ['2026-03-07T12:00:00', 'Mar 7, 2026'],
  ['not a date', '—'],
  ['', '—'],
  [null, '—'],
])('a ban at %j shows the date %j', (instant, date) => {
  expect(houseBanDate(instant)).toBe(date);
});
