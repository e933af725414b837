import { differenceLists } from '#shared/lib/lists';
import { TOURNAMENT_DOMAIN } from './domains';
import { effectiveActions } from './staff-permissions';

export const ROLE_PERMISSIONS = TOURNAMENT_DOMAIN.actions;

/** What the owner's deputies leave to the owner. */
const OWNER_RESERVED = ['event.delete', 'staff.manage', 'ownership.transfer'];

/** What a tournament's staff may do by their role alone. Hosts count as owning it, but hand it over to nobody. */
export function actionsFor(role: unknown): string[] {
  const actions = effectiveActions(TOURNAMENT_DOMAIN, role, null, role === 'host');
  return differenceLists(actions, ['ownership.transfer']);
}

export function can(role: unknown, action: string): boolean {
  return actionsFor(role).includes(action);
}

/** As `can`, for whoever runs the tournament too. */
export function roleCan(role: unknown, action: string): boolean {
  if (role === 'owner') return true;
  return role === 'co-owner' ? !OWNER_RESERVED.includes(action) : can(role, action);
}
