import { library } from '#modules/kit/frame/libraries';
import { groupBy } from '#shared/lib/lists';
import { ownValue } from '#shared/lib/records';
import type { PermissionDomain } from '#shared/permissions/domains';
import type { permissionsModule } from '#shared/permissions/page-module';
import type { StaffGrants, StaffPrincipal } from '#shared/permissions/staff-permissions';
import type { StaffMember, StaffOffice } from './staff-office';

type Rules = typeof permissionsModule;

const RULES = [
  'domains',
  'actionLabel',
  'assignableRoles',
  'canEditStaff',
  'effectiveActions',
  'grantableActions',
  'knownActions',
  'normalizeGrants',
] as const satisfies (keyof Rules)[];

/** The host's `QLMR.permissions`, or null if it isn't complete. */
export function staffRules(): Rules | null {
  const rules = library('permissions');
  return isWhole(rules) ? rules : null;
}

function isWhole(rules: Partial<Rules>): rules is Rules {
  return RULES.every((name) => rules[name]);
}

/** What the viewer may change. This only decides what is shown: the service checks every request itself. */
export interface StaffRights {
  rules: Rules;
  domain: PermissionDomain;
  /** The roles that the viewer may assign, highest first. */
  assignable: readonly string[];
  /** The permissions that the viewer may grant and revoke. */
  grantable: readonly string[];
  mayEdit(member: StaffMember): boolean;
}

/** Null if the viewer may not manage the staff. */
export function staffRights({ kind, staff, viewer }: StaffOffice): StaffRights | null {
  const rules = staffRules();
  const domain: PermissionDomain | undefined = rules?.domains[kind];
  if (!rules || !domain || !viewer.can.includes(domain.manageAction)) return null;

  const own = staff.find(({ id }) => id === viewer.playerId);
  const principal: StaffPrincipal = {
    role: own?.role ?? viewer.role,
    isPrimary: viewer.isPrimary,
    grants: own?.grants,
  };
  const assignable = viewer.assignable ?? rules.assignableRoles(domain, principal);
  return {
    rules,
    domain,
    assignable,
    grantable:
      viewer.grantable ?? rules.grantableActions(domain).filter((action) => viewer.can.includes(action)),
    mayEdit: (member) =>
      member.role === null ? assignable.length > 0 : rules.canEditStaff(domain, principal, member),
  };
}

export function mayTransfer(office: StaffOffice, member: StaffMember): boolean {
  const { isPrimary, can } = office.viewer;
  const canTransfer = isPrimary && can.includes('ownership.transfer');
  return canTransfer && !member.isPrimary && !member.isPending && office.mayOwn(member);
}

/** Unsaved changes of a member. */
export interface StaffDraft {
  role: string | null;
  /** Changed check boxes, by action. */
  ticks: ReadonlyMap<string, boolean>;
}

/** A member with the unsaved changes applied. */
export interface DraftedMember {
  role: string;
  isNewRole: boolean;
  /** Whether the effective permissions differ from the saved ones. */
  hasNewGrants: boolean;
  grants: StaffGrants;
  permissions: readonly Permission[];
}

export interface Permission {
  action: string;
  isAllowed: boolean;
  /** Part of the role's defaults. */
  isDefault: boolean;
  /** Why the viewer can't change it, or "". */
  lock: string;
}

const OWNER_ONLY = 'Only the primary owner holds this. It cannot be granted.';
/** Shown once per member instead of at every permission. */
export const OUTRANKED = 'You can only edit people ranked below you.';
const NOT_HELD = 'You do not hold this permission yourself, so you cannot change it for anyone else.';

export function draftedMember(rights: StaffRights, member: StaffMember, draft?: StaffDraft): DraftedMember {
  const { rules, domain, assignable, grantable } = rights;
  const role = draft?.role ?? member.role ?? assignable.at(-1) ?? '';
  const isNewRole = role !== member.role;
  // Individual permissions belong to the old role and don't carry over to a new one.
  const held = rules.effectiveActions(domain, role, isNewRole ? null : member.grants, false);
  const defaults = ownValue(domain.actions, role) ?? [];
  const mayEdit = rights.mayEdit(member);
  const lockOf = (action: string) => {
    if (domain.ownerOnly.includes(action)) return OWNER_ONLY;
    if (!mayEdit) return OUTRANKED;
    return grantable.includes(action) ? '' : NOT_HELD;
  };

  const permissions = rules.knownActions(domain).map((action): Permission => {
    const lock = lockOf(action);
    const tick = lock ? undefined : draft?.ticks.get(action);
    return {
      action,
      isAllowed: tick ?? held.includes(action),
      isDefault: lock !== OWNER_ONLY && defaults.includes(action),
      lock,
    };
  });
  const namesOf = (chosen: Permission[]) => chosen.map(({ action }) => action);
  return {
    role,
    isNewRole,
    hasNewGrants: permissions.some(({ action, isAllowed }) => isAllowed !== held.includes(action)),
    grants: {
      add: namesOf(permissions.filter(({ isAllowed, isDefault }) => isAllowed && !isDefault)),
      remove: namesOf(permissions.filter(({ isAllowed, isDefault }) => !isAllowed && isDefault)),
    },
    permissions,
  };
}

/** The permissions with their labels, by the name of their group. */
export function permissionGroups(
  { rules }: StaffRights,
  { kind }: StaffOffice,
  permissions: readonly Permission[],
) {
  const labelled = permissions.map((permission) => ({
    ...permission,
    ...rules.actionLabel(kind, permission.action),
  }));
  return groupBy(labelled, ({ group }) => group);
}
