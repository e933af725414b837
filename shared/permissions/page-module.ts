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

/** The part of `QLMR.permissions` that the tournament console needs. */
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

/** The complete `QLMR.permissions`, for hosts with pages to edit the staff of shops and Houses. */
export const permissionsModule = { ...permissionRules, domains: PERMISSION_DOMAINS, applyGrantEdit };

/** Installed as `QLMR.organizerRoles`, for the tournament console. */
export const organizerRolesModule = { ORGANIZER_ACTIONS, ROLE_PERMISSIONS, actionsFor, can, roleCan };
