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

/** What the staff editors find on the `QLMR` namespace, as `permissions`. */
export const permissionsModule = {
  ACTION_LABELS,
  actionLabel,
  applyGrantEdit,
  assignableRoles,
  canEditStaff,
  domains: PERMISSION_DOMAINS,
  effectiveActions,
  grantableActions,
  knownActions,
  normalizeGrants,
};

/** What the tournament console finds there, as `organizerRoles`. */
export const organizerRolesModule = { ORGANIZER_ACTIONS, ROLE_PERMISSIONS, actionsFor, can, roleCan };
