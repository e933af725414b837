import { expect, test } from 'vitest';
import { assignableShopRoles, canRemoveShopStaff } from './shop-staff';

test.each([
  ['OWNER', ['OWNER', 'MANAGER', 'ASSISTANT']],
  ['MANAGER', ['ASSISTANT']],
  ['ASSISTANT', []],
  ['constructor', []],
])('%s gives and takes the roles %j', (role, roles) => {
  const targets = ['OWNER', 'MANAGER', 'ASSISTANT', 'GUEST'];
  expect(assignableShopRoles(role)).toEqual(roles);
  expect(targets.filter((target) => canRemoveShopStaff(role, target))).toEqual(roles);
});

test('an override works for the staff alone', () => {
  expect(canRemoveShopStaff('ASSISTANT', 'OWNER', true)).toBe(true);
  expect(canRemoveShopStaff('GUEST', 'ASSISTANT', true)).toBe(false);
});
