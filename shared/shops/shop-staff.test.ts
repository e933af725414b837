/*
 * Checks which staff roles each role may assign or remove, expecting both functions to agree.
 */
import { expect, test } from 'vitest';
import { assignableShopRoles, canRemoveShopStaff } from './shop-staff';

// "constructor" exists on every plain object by inheritance, so it must not be found as a role.
test.each([
  ['OWNER', ['OWNER', 'MANAGER', 'ASSISTANT']],
  ['MANAGER', ['ASSISTANT']],
  ['ASSISTANT', []],
  ['constructor', []],
])('%s can assign and remove the roles %j', (role, roles) => {
  const targets = ['OWNER', 'MANAGER', 'ASSISTANT', 'GUEST'];
  expect(assignableShopRoles(role)).toEqual(roles);
  expect(targets.filter((target) => canRemoveShopStaff(role, target))).toEqual(roles);
});

test('an override only works for staff members', () => {
  expect(canRemoveShopStaff('ASSISTANT', 'OWNER', true)).toBe(true);
  expect(canRemoveShopStaff('GUEST', 'ASSISTANT', true)).toBe(false);
});
