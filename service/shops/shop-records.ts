/*
 * Builds the record of a shop for one viewer, who may be a visitor without an account. The
 * viewer's staff entry decides whether a hidden email is shown and which role and actions are
 * reported. Events and announcements are narrowed to published and live ones, and the claim state
 * is derived from the shop itself.
 */
import type { PlayerRecord } from '#shared/api/players';
import type { ShopProfile, ShopRecord } from '#shared/api/shops';
import { clock } from '../core/clock';
import type { Ground } from '../core/family';
import { liveAnnouncements } from './content/live-announcements';
import { eventRecords } from './events/event-records';
import { isPublished } from './events/shop-event';
import { effectiveActions, memberOf, type Shop } from './shop';

/**
 * Staff get the email in any case, others only with `showContactEmail`; otherwise it is an empty
 * string.
 */
function profileOf(shop: Shop, isStaff: boolean): ShopProfile {
  return {
    name: shop.name,
    address: shop.address,
    city: shop.city,
    state: shop.state,
    zipCode: shop.zipCode,
    country: shop.country,
    phone: shop.phone,
    email: isStaff || shop.showContactEmail ? shop.email : '',
    showContactEmail: shop.showContactEmail,
    website: shop.website,
    description: shop.description,
    timezone: shop.timezone,
    hours: shop.hours,
    categories: shop.categories,
    games: shop.games,
    gallery: shop.gallery,
    logoUrl: shop.logoUrl,
    bannerUrl: shop.bannerUrl,
  };
}

/** A shop without an owner can be claimed by whoever can read its e-mail, so it needs an address. */
function claimOf({ staff, email }: Shop): Pick<ShopRecord, 'claimable' | 'claimBlocker'> {
  // Open invitations are staff entries too, so even a single one makes the shop count as owned.
  if (staff.length > 0) return { claimable: false, claimBlocker: 'owned' };
  // Uses the shop's own email, not the one in the profile: a shop that hides its address can still
  // be claimable.
  return email ? { claimable: true } : { claimable: false, claimBlocker: 'no_email' };
}

/** Converts a shop into the record that this viewer may see. */
export function shopRecords({ use }: Ground) {
  const { now } = use(clock);
  const { summaryOf } = use(eventRecords);

  return (shop: Shop, viewer: PlayerRecord | null): ShopRecord => {
    // Null for visitors, outsiders and players who haven't accepted their invitation yet; the
    // check for `isStaff` below relies on null.
    const member = viewer && memberOf(shop, viewer.id);
    return {
      id: shop.id,
      ...profileOf(shop, member !== null),
      events: shop.events.filter(isPublished).map((event) => summaryOf(event)),
      announcements: liveAnnouncements(shop, 'onPage', now()).map(({ id, title, body }) => ({
        id,
        title,
        body,
      })),
      shopStatus: shop.status,
      ...claimOf(shop),
      viewerRole: member?.role ?? null,
      viewerCan: viewer ? effectiveActions(shop, viewer.id) : [],
      viewerIsPrimaryOwner: member?.isPrimary ?? false,
      viewerFavorited: viewer !== null && shop.followers.has(viewer),
      favoriteCount: shop.followers.size,
      isSample: shop.isSample,
    };
  };
}
