/*
 * Fills in missing counts with 0, but keeps absent counts null so that callers can tell them from
 * zeros.
 */
import { numberOr } from '#shared/lib/numbers';

export interface SocialCounts {
  friends: number;
  houses: number;
  events: number;
}

export function socialCounts(counts: Partial<SocialCounts> | null | undefined): SocialCounts | null {
  if (!counts) return null;
  return {
    friends: numberOr(counts.friends, 0),
    houses: numberOr(counts.houses, 0),
    events: numberOr(counts.events, 0),
  };
}
