/*
 * Checks which actions each tournament role gets. The list from `actionsFor` and the yes-or-no
 * answer from `roleCan` are tested apart because they accept different role names.
 */
import { expect, test } from 'vitest';
import { ORGANIZER_ACTIONS } from './domains';
import { actionsFor, roleCan } from './tournament-roles';

test('hosts can do everything except transfer the tournament', () => {
  expect(actionsFor('host')).toEqual(ORGANIZER_ACTIONS.filter((action) => action !== 'ownership.transfer'));
  // "owner" gets an empty list here although `roleCan` lets it do everything: only `roleCan`
  // handles the two owner names.
  expect(['venue', 'scorekeeper', 'owner', null].map((role) => actionsFor(role).length)).toEqual([
    5, 10, 0, 0,
  ]);
});

test.each([
  ['owner', 'members.kick', true],
  ['co-owner', 'event.archive', true],
  ['co-owner', 'staff.manage', false],
  ['venue', 'timer.control', true],
  ['venue', 'round.pair', false],
  ['', 'event.archive', false],
])('a tournament’s "%s" may do %s: %s', (role, action, may) => {
  expect(roleCan(role, action)).toBe(may);
});
