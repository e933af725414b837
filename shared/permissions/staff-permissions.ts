import { differenceLists, unionLists } from '#shared/lib/lists';
import { hasOwnKey, isRecord, ownValue } from '#shared/lib/records';
import { includesAction } from '#shared/organizer/actions';
import { ACTION_LABELS, type ActionLabel } from './action-labels';
import type { PermissionDomain } from './domains';

/** The difference between a member's permissions and the defaults of the role. No action is in both lists. */
export interface StaffGrants {
  add: string[];
  remove: string[];
}

/** A staff member, from the service or a form. The fields are unvalidated. */
export interface StaffPrincipal {
  role?: unknown;
  /** True only for the primary owner. */
  isPrimary?: unknown;
  grants?: unknown;
}

/** The label of an action. Unknown actions are shown by their key. */
export function actionLabel(domainName: unknown, action: string): ActionLabel {
  const labels = ownValue<Readonly<Record<string, ActionLabel>>>(ACTION_LABELS, domainName);
  return (labels && ownValue(labels, action)) ?? { label: action, group: 'Other' };
}

/** The domain is missing if the host didn't install it. Nobody has any permissions then. */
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

/** The valid grants. An action in both lists cancels itself out. */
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

/** All actions that a member may perform. */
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

/** Whether a member may change another's role and permissions. The primary owner can't be changed. */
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

/** The roles that a member may assign. Doesn't check whether the member may edit staff at all. */
export function assignableRoles(
  domain: PermissionDomain,
  editor: StaffPrincipal | null | undefined,
): string[] {
  if (!isDomain(domain)) return [];
  if (editor?.isPrimary === true) return domain.roles.filter((role) => role !== domain.primaryRole);
  const rank = isKnownRole(domain, editor?.role) ? rankOf(domain, editor?.role) : 0;
  return domain.roles.filter((role) => rankOf(domain, role) < rank);
}

/** The new grants after an edit: `touched` actions are taken from `edited`, all others from `current`. */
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
