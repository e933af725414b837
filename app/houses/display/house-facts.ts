import type { HouseRow, MyHouse } from '#shared/api/houses';
import { type HouseVisibility, PLAY_STYLES, REGIONS } from '#shared/houses/house-choices';
import { type HouseJoinAction, houseJoinAction } from '#shared/houses/join-action';
import { includesAction } from '#shared/organizer/actions';

/** Whether the player is a member of the House, and the label of the button to join, leave or open it. */
export function houseMembershipState(house: HouseRow, mine?: MyHouse): HouseJoinAction {
  return houseJoinAction({ ...house, isOwner: mine?.myRole === 'OWNER', membershipStatus: mine?.myStatus });
}

export function regionLabel(id: string | null): string | null {
  return REGIONS.find((region) => region.id === id)?.label ?? (id || null);
}

export function playstyleLabel(id: string | null): string | null {
  return PLAY_STYLES.find((style) => style.id === id)?.label ?? null;
}

/** Ordinary members may only invite others to public Houses. */
export function canInviteMembers(permissions: readonly string[], visibility: HouseVisibility): boolean {
  const isStaff = includesAction(permissions, 'members.approve');
  return includesAction(permissions, 'members.invite') && (isStaff || visibility === 'PUBLIC');
}
