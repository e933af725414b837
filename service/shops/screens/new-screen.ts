/*
 * Builds a full screen record with a new id from a shop, a name and optional settings, and leaves
 * adding it to the shop to the caller.
 */
import { randomUUID } from 'node:crypto';
import type { Screen, Shop } from '../shop';

/** A screen with defaults for all settings that aren't given. */
export function newScreen(shop: Shop, given: Partial<Omit<Screen, 'shop'>> & Pick<Screen, 'name'>): Screen {
  // The given settings are spread last, so they win over the defaults, even over the new id.
  return {
    id: randomUUID(),
    shop,
    orientation: 'landscape',
    textSize: 'm',
    theme: 'neon',
    layout: 'A',
    blocks: {},
    playlistId: null,
    adRotation: null,
    takeoverAllowed: true,
    takeover: null,
    message: null,
    revokedAt: null,
    schedules: [],
    passes: [],
    lastSeenAt: null,
    isPretended: false,
    ...given,
  };
}
