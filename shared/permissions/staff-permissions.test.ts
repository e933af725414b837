/*
 * Runs the staff rules against the real domains instead of invented ones, so a changed role or
 * action there can break the counts and lists here. The cases cover reading stored grants,
 * computing a member's actions, deciding who may edit or assign whom, and merging a form into
 * existing grants.
 */
import { expect, test } from 'vitest';
import { ORGANIZER_ACTIONS, PERMISSION_DOMAINS } from './domains';
import {
  actionLabel,
  applyGrantEdit,
  assignableRoles,
  canEditStaff,
  effectiveActions,
  grantableActions,
  knownActions,
  normalizeGrants,
} from './staff-permissions';

const { house, shop, tournament } = PERMISSION_DOMAINS;

test('knownActions has no duplicates, and all actions except the owner’s can be granted', () => {
  const domains = [house, shop, tournament];
  expect(domains.map((domain) => knownActions(domain).length)).toEqual([15, 21, 26]);
  // Each domain reserves two actions: 15, 21 and 26 become 13, 19 and 24.
  expect(domains.map((domain) => grantableActions(domain).length)).toEqual([13, 19, 24]);
  // The transfer comes last because the host's defaults lack it.
  expect(knownActions(tournament)).toEqual([
    ...ORGANIZER_ACTIONS.filter((action) => action !== 'ownership.transfer'),
    'ownership.transfer',
  ]);
});

test("normalizeGrants removes actions that can't be granted or are in both lists", () => {
  // 'billing.manage' is reserved, 'dev.simulate' belongs to tournaments, and 'feed.pin' is in both
  // lists, so nothing remains.
  const grants = { add: ['billing.manage', 'feed.pin', 'feed.pin', 'dev.simulate'], remove: ['feed.pin'] };
  expect(normalizeGrants(shop, grants)).toEqual({ add: [], remove: [] });
  expect(normalizeGrants(shop, ['feed.pin'])).toEqual({ add: [], remove: [] });
  // A `remove` that isn't a list is ignored, so 'shop.edit' stays. The result follows the order of
  // the shop's actions, not that of the input.
  expect(normalizeGrants(shop, { add: ['feed.pin', 'shop.edit', 'feed.pin'], remove: 'shop.edit' })).toEqual({
    add: ['shop.edit', 'feed.pin'],
    remove: [],
  });
});

test("only the primary owner has the owner's actions", () => {
  // 'yes' is truthy but not true, so this owner doesn't count as primary: 21 actions less 2
  // reserved.
  const owner = effectiveActions(shop, 'OWNER', null, 'yes');
  expect(owner).toHaveLength(19);
  expect(owner).not.toContain('billing.manage');
  expect(effectiveActions(shop, 'OWNER', null, true)).toEqual(knownActions(shop));
  expect(effectiveActions(tournament, 'host', null, false)).not.toContain('event.delete');
  // The primary owner keeps the reserved actions even in a lower role; they follow the role's
  // remaining defaults.
  expect(effectiveActions(tournament, 'venue', { remove: ['event.prizes'] }, true).slice(-3)).toEqual([
    'timer.control',
    'event.delete',
    'ownership.transfer',
  ]);
});

test('grants change the default actions of a role', () => {
  const grants = { add: ['events.manage'], remove: ['members.invite'] };
  expect(effectiveActions(house, 'MEMBER', grants, false)).toEqual(['events.manage']);
  // 'toString' exists on every plain object, so a bare property lookup would take it for a role.
  expect(effectiveActions(house, 'toString', grants, true)).toEqual([]);
});

const MANAGES = { add: ['staff.manage'] };

// The venue case fails despite the granted permission, because both roles have rank 2 and a target
// must rank lower.
test.each([
  ['host', null, 'venue', true],
  ['host', null, 'scorekeeper', true],
  ['host', null, 'host', false],
  ['host', { remove: ['staff.manage'] }, 'venue', false],
  ['venue', MANAGES, 'scorekeeper', false],
  ['ghost', MANAGES, 'scorekeeper', false],
  ['host', null, 'ghost', false],
])('a %s with the grants %j can edit a %s: %s', (role, grants, target, may) => {
  expect(canEditStaff(tournament, { role, grants }, { role: target })).toBe(may);
  expect(canEditStaff(tournament, { role, grants }, { role: target, isPrimary: true })).toBe(false);
  // Being primary replaces the checks of rank and permission, so even the unknown role 'ghost' may
  // edit; only the target's role must exist.
  expect(canEditStaff(tournament, { role, isPrimary: true }, { role: target })).toBe(target !== 'ghost');
});

test('only the primary owner can assign a role as high as their own', () => {
  expect(assignableRoles(house, { role: 'OFFICER' })).toEqual(['EVENT_ORGANIZER', 'MEMBER']);
  // OWNER is missing because it is the House's `primaryRole`. Shops have none, so their primary
  // owner can assign OWNER below.
  expect(assignableRoles(house, { role: 'OWNER', isPrimary: true })).toEqual([
    'OFFICER',
    'EVENT_ORGANIZER',
    'MEMBER',
  ]);
  expect(assignableRoles(shop, { role: 'OWNER', isPrimary: true })).toEqual([
    'OWNER',
    'MANAGER',
    'ASSISTANT',
  ]);
  expect(assignableRoles(shop, { role: 'GUEST' })).toEqual([]);
  expect(assignableRoles(shop, null)).toEqual([]);
});

test('an edit only changes touched actions and keeps the current value of others', () => {
  const now = { add: ['shop.edit'], remove: ['event.create'] };
  const form = { add: ['feed.pin', 'shop.media'], remove: [] };
  // 'event.create' was touched and is in neither list of the form, so it returns to the default.
  // 'shop.media' is in the form but wasn't touched, so it is ignored.
  expect(applyGrantEdit(shop, ['feed.pin', 'event.create'], now, form)).toEqual({
    add: ['shop.edit', 'feed.pin'],
    remove: [],
  });
  expect(applyGrantEdit(shop, null, now, form)).toEqual(now);
});

test('unknown actions are labelled with their key', () => {
  expect(actionLabel('shop', 'feed.pin')).toEqual({ label: 'Pin posts and lock comments', group: 'Feed' });
  // The action exists, but only for tournaments; labels aren't looked up across domains.
  expect(actionLabel('shop', 'dev.simulate')).toEqual({ label: 'dev.simulate', group: 'Other' });
  expect(actionLabel('arena', 'feed.pin')).toEqual({ label: 'feed.pin', group: 'Other' });
});
