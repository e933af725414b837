/** The button to join or leave a House. */
export interface HouseJoinAction {
  action: 'none' | 'leave' | 'pending' | 'code' | 'join' | 'request';
  label: string;
  needsCode: boolean;
}

/** The fields of a House that determine the button, as the viewer sees it. */
export interface JoinableHouse {
  isOwner?: unknown;
  membershipStatus?: unknown;
  visibility?: unknown;
  joinPolicy?: unknown;
}

/** Whether players need an invite code to join. */
export function needsInviteCode({ visibility, joinPolicy }: JoinableHouse): boolean {
  return visibility === 'PRIVATE' || joinPolicy === 'INVITE';
}

export function houseJoinAction(house: JoinableHouse | null | undefined): HouseJoinAction {
  const { isOwner, membershipStatus, joinPolicy } = house ?? {};
  if (isOwner === true) return { action: 'none', label: '', needsCode: false };
  if (membershipStatus === 'ACTIVE') return { action: 'leave', label: 'Leave House', needsCode: false };
  if (membershipStatus === 'PENDING')
    return { action: 'pending', label: 'Request pending', needsCode: false };
  if (needsInviteCode(house ?? {})) {
    return { action: 'code', label: 'Enter code to join', needsCode: true };
  }
  if (joinPolicy === 'OPEN') return { action: 'join', label: 'Join House', needsCode: false };
  return { action: 'request', label: 'Request to Join', needsCode: false };
}
