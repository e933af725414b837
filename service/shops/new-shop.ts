/*
 * Builds the records of a new shop and of a new staff member. Neither function stores its result;
 * that is left to the caller.
 */
import { randomUUID } from 'node:crypto';
import type { PlayerRecord } from '#shared/api/players';
import { SCREEN_ALLOWANCE_BASE } from '#shared/displays/screen-limits';
import type { ShopRole } from '#shared/permissions/domains';
import { DEFAULT_SHOP_TIMEZONE } from '#shared/times/zones';
import type { Shop, StaffMember } from './shop';

/** A shop with defaults for all fields that aren't given. */
export function newShop(given: Partial<Shop> & Pick<Shop, 'name'>): Shop {
  // Each call makes new arrays, a new Set and a new billing object, so shops don't share them. The
  // given fields come last and win, even a key whose value is undefined.
  return {
    id: randomUUID(),
    status: 'PENDING',
    submittedAt: null,
    address: '',
    city: '',
    state: '',
    zipCode: '',
    country: 'US',
    phone: '',
    email: '',
    showContactEmail: true,
    website: '',
    description: '',
    timezone: DEFAULT_SHOP_TIMEZONE,
    hours: null,
    categories: [],
    games: [],
    gallery: [],
    logoUrl: null,
    bannerUrl: null,
    placeId: null,
    location: null,
    isSample: false,
    staff: [],
    followers: new Set(),
    events: [],
    series: [],
    screens: [],
    screenAllowance: SCREEN_ALLOWANCE_BASE,
    presets: [],
    media: [],
    adSlides: [],
    playlists: [],
    announcements: [],
    releases: [],
    billing: { isOffered: true, hasCard: false, payouts: 'none', isBehind: false, accepted: [] },
    ...given,
  };
}

/**
 * Starts without extra or withdrawn grants and not as primary; a caller who needs more changes the
 * returned object.
 */
export function newMember(player: PlayerRecord, role: ShopRole): StaffMember {
  return { player, role, grants: { add: [], remove: [] }, isPrimary: false, invitation: null };
}
