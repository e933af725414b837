import { differenceLists, unionLists } from '#shared/lib/lists';
import { hasOwnKey, isRecord, ownValue } from '#shared/lib/records';
import { includesAction } from '#shared/organizer/actions';
import { ACTION_LABELS, type ActionLabel } from './action-labels';
import type { PermissionDomain } from './domains';

/** How a member's actions differ from those of the role. No action stands in both lists. */
export interface StaffGrants {
  add: string[];
  remove: string[];
}

/** A member of the staff, as the service sends it or a form holds it. */
export interface StaffPrincipal {
  role?: unknown;
  /** Only the primary owner of the place. */
  isPrimary?: unknown;
  grants?: unknown;
}

/** The name of an action in an editor; one that this client doesn't know is its own name. */
export function actionLabel(domainName: unknown, action: string): ActionLabel {
  const labels = ownValue<Readonly<Record<string, ActionLabel>>>(ACTION_LABELS, domainName);
  return (labels && ownValue(labels, action)) ?? { label: action, group: 'Other' };
}

/** A page can ask for a kind of place whose domain its host didn't install: nobody has any rights there. */
function isDomain(domain: PermissionDomain | null | undefined): domain is PermissionDomain {
  return Array.isArray(domain?.roles);
}

export function knownActions(domain: PermissionDomain): string[] {
  if (!isDomain(domain)) return [];
  const ofRoles = domain.roles.flatMap((role) => domain.actions[role] ?? []);
  return unionLists(ofRoles, [...domain.ownerOnly, domain.manageAction]);
}

export function grantableActions(domain: PermissionDomain): string[] {
  return isDomain(domain) ? differenceLists(knownActions(domain), domain.ownerOnly) : [];
}

/** The grants that count: one that both adds and removes an action does neither. */
export function normalizeGrants(domain: PermissionDomain, grants: unknown): StaffGrants {
  const { add, remove } = isRecord(grants) ? grants : {};
  const grantable = grantableActions(domain);
  return {
    add: grantable.filter((action) => includesAction(add, action) && !includesAction(remove, action)),
    remove: grantable.filter((action) => includesAction(remove, action) && !includesAction(add, action)),
  };
}

function isKnownRole(domain: PermissionDomain, role: unknown): role is string {
  return isDomain(domain) && hasOwnKey(domain.rank, role) && hasOwnKey(domain.actions, role);
}

/** All that a member may do. */
export function effectiveActions(
  domain: PermissionDomain,
  role: unknown,
  grants: unknown,
  isPrimary: unknown,
): string[] {
  if (!isKnownRole(domain, role)) return [];
  const { add, remove } = normalizeGrants(domain, grants);
  const withheld = isPrimary === true ? remove : [...remove, ...domain.ownerOnly];
  const held = unionLists(differenceLists(domain.actions[role] ?? [], withheld), add);
  return isPrimary === true ? unionLists(held, domain.ownerOnly) : held;
}

/** Whether a member may change another's role and grants. Nobody does so to the primary owner. */
export function canEditStaff(
  domain: PermissionDomain,
  editor: StaffPrincipal | null | undefined,
  target: StaffPrincipal | null | undefined,
): boolean {
  if (target?.isPrimary === true || !isKnownRole(domain, target?.role)) return false;
  if (editor?.isPrimary === true) return true;
  const role = editor?.role;
  if (!isKnownRole(domain, role)) return false;
  const mayManage = effectiveActions(domain, role, editor?.grants, false).includes(domain.manageAction);
  return mayManage && rankOf(domain, role) > rankOf(domain, target?.role);
}

function rankOf(domain: PermissionDomain, role: unknown): number {
  return ownValue(domain.rank, role) ?? 0;
}

/** The roles that a member may give, provided that the member may edit staff at all. */
export function assignableRoles(
  domain: PermissionDomain,
  editor: StaffPrincipal | null | undefined,
): string[] {
  if (!isDomain(domain)) return [];
  if (editor?.isPrimary === true) return domain.roles.filter((role) => role !== domain.primaryRole);
  const rank = isKnownRole(domain, editor?.role) ? rankOf(domain, editor?.role) : 0;
  return domain.roles.filter((role) => rankOf(domain, role) < rank);
}

/** What is saved of an edit: only the actions that were touched are taken from it. */
export function applyGrantEdit(
  domain: PermissionDomain,
  touched: unknown,
  current: unknown,
  edited: unknown,
): StaffGrants {
  const before = normalizeGrants(domain, current);
  const after = normalizeGrants(domain, edited);
  const isIn = (list: keyof StaffGrants) => (action: string) =>
    (includesAction(touched, action) ? after : before)[list].includes(action);
  const grantable = grantableActions(domain);
  return { add: grantable.filter(isIn('add')), remove: grantable.filter(isIn('remove')) };
}
