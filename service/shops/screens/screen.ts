import type { ScreenMessage, ScreenRecord } from '#shared/api/screens';
import { SECOND_MS } from '#shared/lib/dates';
import type { Screen } from '../shop';

/** TVs send a request every few seconds. After this time without one a TV counts as offline. */
const ONLINE_FOR_MS = 30 * SECOND_MS;

/** The current message, or null if it has expired. */
export function currentMessage({ message }: Screen, now: Date): ScreenMessage | null {
  return message && (!message.expiresAt || new Date(message.expiresAt) > now) ? message : null;
}

export function isOnline({ isPretended, lastSeenAt, revokedAt }: Screen, now: Date): boolean {
  if (revokedAt) return false;
  return isPretended || (lastSeenAt !== null && now.getTime() - lastSeenAt.getTime() < ONLINE_FOR_MS);
}

export function screenRecord(screen: Screen, now: Date): ScreenRecord {
  const {
    shop: _,
    schedules: _schedules,
    passes: _passes,
    isPretended,
    lastSeenAt,
    takeover,
    ...settings
  } = screen;
  return {
    ...settings,
    takeover: takeover && { tournamentId: takeover.tournamentId, mode: takeover.mode },
    message: currentMessage(screen, now),
    online: isOnline(screen, now),
    lastSeenAt: (isPretended ? now : lastSeenAt)?.toISOString() ?? null,
  };
}
