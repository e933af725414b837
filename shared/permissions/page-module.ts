import { ACTION_LABELS } from './action-labels';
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
import { actionsFor, can, ROLE_PERMISSIONS, roleCan } from './tournament-roles';

/** What the tournament console needs of `permissions` on the `QLMR` namespace. */
export const permissionRules = {
  ACTION_LABELS,
  actionLabel,
  assignableRoles,
  canEditStaff,
  domains: { tournament: PERMISSION_DOMAINS.tournament },
  effectiveActions,
  grantableActions,
  knownActions,
  normalizeGrants,
};

/** All of it, for hosts whose pages edit the staff of shops and Houses. */
export const permissionsModule = { ...permissionRules, domains: PERMISSION_DOMAINS, applyGrantEdit };

/** What the tournament console finds there, as `organizerRoles`. */
export const organizerRolesModule = { ORGANIZER_ACTIONS, ROLE_PERMISSIONS, actionsFor, can, roleCan };
