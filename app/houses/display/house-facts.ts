import type { HouseRow, MyHouse } from '#shared/api/houses';
import { type HouseVisibility, PLAY_STYLES, REGIONS } from '#shared/houses/house-choices';
import { type HouseJoinAction, houseJoinAction } from '#shared/houses/join-action';
import { includesAction } from '#shared/organizer/actions';

/** How a player stands to a house, and what can be done about it. */
export function houseMembershipState(house: HouseRow, mine?: MyHouse): HouseJoinAction {
  return houseJoinAction({ ...house, isOwner: mine?.myRole === 'OWNER', membershipStatus: mine?.myStatus });
}

export function regionLabel(id: string | null): string | null {
  return REGIONS.find((region) => region.id === id)?.label ?? (id || null);
}

export function playstyleLabel(id: string | null): string | null {
  return PLAY_STYLES.find((style) => style.id === id)?.label ?? null;
}

/** Members ask their friends into public houses alone. */
export function canInviteMembers(permissions: readonly string[], visibility: HouseVisibility): boolean {
  const isStaff = includesAction(permissions, 'members.approve');
  return includesAction(permissions, 'members.invite') && (isStaff || visibility === 'PUBLIC');
}
