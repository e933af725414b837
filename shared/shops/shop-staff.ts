import { hasOwnKey, isOneOf, ownValue } from '#shared/lib/records';
import { PERMISSION_DOMAINS, type ShopRole } from '#shared/permissions/domains';

/** Role → the roles that it may assign and remove. */
const ROLES_UNDER: Readonly<Record<ShopRole, readonly ShopRole[]>> = {
  OWNER: PERMISSION_DOMAINS.shop.roles,
  MANAGER: ['ASSISTANT'],
  ASSISTANT: [],
};

export function assignableShopRoles(role: unknown): readonly ShopRole[] {
  return ownValue(ROLES_UNDER, role) ?? [];
}

/** Whether a member may remove another from the staff. `override` allows it to every staff member. */
export function canRemoveShopStaff(actorRole: unknown, targetRole: unknown, override?: unknown): boolean {
  if (!hasOwnKey(ROLES_UNDER, actorRole)) return false;
  return Boolean(override) || isOneOf<unknown>(ROLES_UNDER[actorRole], targetRole);
}
