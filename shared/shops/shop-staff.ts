import { hasOwnKey, isOneOf, ownValue } from '#shared/lib/records';
import { PERMISSION_DOMAINS, type ShopRole } from '#shared/permissions/domains';

/** The roles that each role gives to others, and takes from them. */
const ROLES_UNDER: Readonly<Record<ShopRole, readonly ShopRole[]>> = {
  OWNER: PERMISSION_DOMAINS.shop.roles,
  MANAGER: ['ASSISTANT'],
  ASSISTANT: [],
};

export function assignableShopRoles(role: unknown): readonly ShopRole[] {
  return ownValue(ROLES_UNDER, role) ?? [];
}

/** Whether a member may take another out of the shop's staff; an override lets any member of it do so. */
export function canRemoveShopStaff(actorRole: unknown, targetRole: unknown, override?: unknown): boolean {
  if (!hasOwnKey(ROLES_UNDER, actorRole)) return false;
  return Boolean(override) || isOneOf<unknown>(ROLES_UNDER[actorRole], targetRole);
}
