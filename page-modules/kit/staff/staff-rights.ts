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

/** The rules by which staff is edited, or null on a page whose host didn't install them. */
export function staffRules(): Rules | null {
  const rules = library('permissions');
  return isWhole(rules) ? rules : null;
}

function isWhole(rules: Partial<Rules>): rules is Rules {
  return RULES.every((name) => rules[name]);
}

/** What the viewer may do to the staff of a place. The service checks all of it again. */
export interface StaffRights {
  rules: Rules;
  domain: PermissionDomain;
  /** The roles that the viewer may give, highest first. */
  assignable: readonly string[];
  /** The actions that the viewer may grant and take away. */
  grantable: readonly string[];
  mayEdit(member: StaffMember): boolean;
}

/** Null for whoever may not manage the staff. */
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

/** What was chosen for a member and isn't saved yet. */
export interface StaffDraft {
  role: string | null;
  /** The actions that were ticked or unticked. */
  ticks: ReadonlyMap<string, boolean>;
}

/** A member as the draft would have them. */
export interface DraftedMember {
  role: string;
  isNewRole: boolean;
  /** Whether anything was ticked that changes what they may do. */
  hasNewGrants: boolean;
  grants: StaffGrants;
  permissions: readonly Permission[];
}

export interface Permission {
  action: string;
  isAllowed: boolean;
  /** Comes with the role. */
  isDefault: boolean;
  /** Why the viewer can't change it, or "". */
  lock: string;
}

const OWNER_ONLY = 'Only the primary owner holds this. It cannot be granted.';
/** Said once for all that the viewer can't change of a member. */
export const OUTRANKED = 'You can only edit people ranked below you.';
const NOT_HELD = 'You do not hold this permission yourself, so you cannot change it for anyone else.';

export function draftedMember(rights: StaffRights, member: StaffMember, draft?: StaffDraft): DraftedMember {
  const { rules, domain, assignable, grantable } = rights;
  const role = draft?.role ?? member.role ?? assignable.at(-1) ?? '';
  const isNewRole = role !== member.role;
  // What somebody was granted beside one role says nothing of the next one.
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

/** The permissions as an editor lists them, by the names of their groups. */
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
