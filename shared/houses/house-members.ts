import { localDayText } from '#shared/lib/dates';
import { ownValue } from '#shared/lib/records';
import { includesAction } from '#shared/organizer/actions';

export type HouseRole = 'OWNER' | 'OFFICER' | 'EVENT_ORGANIZER' | 'MEMBER';

const HOUSE_ROLES: Readonly<Record<HouseRole, { label: string; rank: number }>> = {
  OWNER: { label: 'Owner', rank: 4 },
  OFFICER: { label: 'Moderator', rank: 3 },
  EVENT_ORGANIZER: { label: 'Event Organizer', rank: 2 },
  MEMBER: { label: 'Member', rank: 1 },
};

/** The roles that can be given; ownership is handed over instead. */
export const HOUSE_ASSIGNABLE_ROLES = (['OFFICER', 'EVENT_ORGANIZER', 'MEMBER'] as const).map((value) => ({
  value,
  label: HOUSE_ROLES[value].label,
}));

export interface HouseMemberActions {
  role: boolean;
  kick: boolean;
  ban: boolean;
  transfer: boolean;
}

export function houseRoleRank(role: unknown): number {
  return ownValue(HOUSE_ROLES, role)?.rank ?? 0;
}

export function houseRoleLabel(role: unknown): string {
  return (ownValue(HOUSE_ROLES, role) ?? HOUSE_ROLES.MEMBER).label;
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
