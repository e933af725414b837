import { DAY_MS, epochMsOrNull } from '#shared/lib/dates';
import { serviceNow } from '#shared/lib/now';

const ERRORS: Readonly<Record<number, string>> = {
  403: "You can't invite this player to this House (they must be your friend, and members can only invite to public Houses).",
  404: 'That player or House could not be found.',
  409: 'Already a member, already invited, or they declined recently.',
  429: "You've sent too many invites. Try again later.",
};

/** The error text for a refused invitation, by HTTP status. */
export function houseInviteError(status: number): string {
  return ERRORS[status] ?? 'Could not send the invite.';
}

/** How long an invitation is valid. Null for an invalid date. */
export function houseInviteExpiryText(expiresAt: string, now = serviceNow()): string | null {
  const end = epochMsOrNull(expiresAt);
  if (end === null) return null;
  if (end <= now) return 'Expired';
  const days = Math.ceil((end - now) / DAY_MS);
  return days <= 1 ? 'Expires today' : `Expires in ${days} days`;
}
