import { differenceLists } from '#shared/lib/lists';
import { TOURNAMENT_DOMAIN } from './domains';
import { effectiveActions } from './staff-permissions';

export const ROLE_PERMISSIONS = TOURNAMENT_DOMAIN.actions;

/** Actions that co-owners may not perform. */
const OWNER_RESERVED = ['event.delete', 'staff.manage', 'ownership.transfer'];

/** The actions of a tournament role. Hosts have the owner's permissions, except for transferring the ownership. */
export function actionsFor(role: unknown): string[] {
  const actions = effectiveActions(TOURNAMENT_DOMAIN, role, null, role === 'host');
  return differenceLists(actions, ['ownership.transfer']);
}

export function can(role: unknown, action: string): boolean {
  return actionsFor(role).includes(action);
}

/** Like `can`, but also accepts "owner" and "co-owner". */
export function roleCan(role: unknown, action: string): boolean {
  if (role === 'owner') return true;
  return role === 'co-owner' ? !OWNER_RESERVED.includes(action) : can(role, action);
}
