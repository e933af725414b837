import { localDayText } from '#shared/lib/dates';
import { ownValue } from '#shared/lib/records';
import { includesAction } from '#shared/organizer/actions';
import { type HouseRole, PERMISSION_DOMAINS } from '#shared/permissions/domains';

export const HOUSE_ADMIN_ROLE_LABELS: Readonly<Record<HouseRole, string>> = {
  OWNER: 'Owner',
  OFFICER: 'Moderator',
  EVENT_ORGANIZER: 'Event Organizer',
  MEMBER: 'Member',
};

/** The roles that can be given; ownership is handed over instead. */
export const HOUSE_ASSIGNABLE_ROLES = (['OFFICER', 'EVENT_ORGANIZER', 'MEMBER'] as const).map((value) => ({
  value,
  label: HOUSE_ADMIN_ROLE_LABELS[value],
}));

export interface HouseMemberActions {
  role: boolean;
  kick: boolean;
  ban: boolean;
  transfer: boolean;
}

export function houseRoleRank(role: unknown): number {
  return ownValue(PERMISSION_DOMAINS.house.rank, role) ?? 0;
}

export function houseRoleLabel(role: unknown): string {
  return ownValue(HOUSE_ADMIN_ROLE_LABELS, role) ?? HOUSE_ADMIN_ROLE_LABELS.MEMBER;
}

/** Whether a viewer may do more in a house than any member, so that its console has something to offer. */
export function hasStaffGrants(permissions: unknown): boolean {
  return Array.isArray(permissions) && permissions.some((action) => action !== 'members.invite');
}

/** What a viewer may do to a member. Nobody acts on the owner, nor on a role that this client doesn't know. */
export function houseMemberActions(
  viewerRole: unknown,
  viewerPermissions: unknown,
  targetRole: unknown,
): HouseMemberActions {
  const may = (action: string) => includesAction(viewerPermissions, action);
  const targetRank = houseRoleRank(targetRole);
  const outranks = targetRank > 0 && houseRoleRank(viewerRole) > targetRank;
  const ownsAndOutranks = outranks && viewerRole === 'OWNER';
  return {
    role: ownsAndOutranks && may('members.promote'),
    kick: outranks && may('members.kick'),
    ban: outranks && may('members.ban'),
    transfer: ownsAndOutranks && may('ownership.transfer'),
  };
}

/** Members may post unless their house says otherwise. */
export function houseMembersCanPost(house: { membersCanPost?: unknown } | null | undefined): boolean {
  return house?.membersCanPost !== false;
}

export function houseBanDate(instant: unknown): string {
  return localDayText(instant, 'short') ?? '—';
}
