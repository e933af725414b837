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

/** The assignable roles. The ownership is transferred instead. */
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

/** Whether a viewer has more permissions than ordinary members, and so may open the console. */
export function hasStaffGrants(permissions: unknown): boolean {
  return Array.isArray(permissions) && permissions.some((action) => action !== 'members.invite');
}

/** The actions that a viewer may perform on a member. None for the owner and for members with an unknown role. */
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

/** True by default. */
export function houseMembersCanPost(house: { membersCanPost?: unknown } | null | undefined): boolean {
  return house?.membersCanPost !== false;
}

export function houseBanDate(instant: unknown): string {
  return localDayText(instant, 'short') ?? '—';
}
