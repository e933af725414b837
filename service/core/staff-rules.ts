/*
 * Checks a new role or new grants against what the editor may hand out, and returns the typed
 * value or throws a 403 refusal.
 */
import { isOneOf } from '#shared/lib/records';
import type { PermissionDomain } from '#shared/permissions/domains';
import {
  assignableRoles,
  normalizeGrants,
  type StaffGrants,
  type StaffPrincipal,
} from '#shared/permissions/staff-permissions';
import { Refusal } from './refusal';

/** Checks for changes to the staff of a shop or House. */
export function staffRules<Role extends string>(domain: PermissionDomain<Role>) {
  return {
    requireRole(editor: StaffPrincipal | null, role: unknown): Role {
      // `isOneOf` comes first because it narrows the unknown value to a role of the domain.
      if (isOneOf(domain.roles, role) && assignableRoles(domain, editor).includes(role)) return role;
      throw new Refusal(403, 'You may not give this role.');
    },

    /** Nobody may grant or withdraw a permission that they don't hold themselves. */
    requireGrants(held: readonly string[], before: StaffGrants, value: unknown): StaffGrants {
      const grants = normalizeGrants(domain, value);
      // An action moved from `add` to `remove` differs in both lists; one left in place differs in
      // neither.
      const isSame = (list: keyof StaffGrants, action: string) =>
        before[list].includes(action) === grants[list].includes(action);
      // The old lists are searched too, since a withdrawn entry is missing from the new ones.
      const touched = [...before.add, ...before.remove, ...grants.add, ...grants.remove].filter(
        (action) => !isSame('add', action) || !isSame('remove', action),
      );
      // With nothing touched this is true, so unchanged grants pass even when `held` is empty.
      if (touched.every((action) => held.includes(action))) return grants;
      throw new Refusal(403, 'You may only change permissions that you hold yourself.');
    },
  };
}
