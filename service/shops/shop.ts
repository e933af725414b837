import type { EventSeries, SeriesRule } from '#shared/api/event-series';
import type { ShopStatus } from '#shared/api/my-shops';
import type { PlayerRecord } from '#shared/api/players';
import type { ScreenPowers } from '#shared/api/screen-passes';
import type { PresetRecord, ScreenRecord, SlotRecord } from '#shared/api/screens';
import type { AdPlaylist, MediaItem, SlideLook } from '#shared/api/shop-ads';
import type { PayoutStatus, StoreTerms } from '#shared/api/shop-billing';
import type { ShopAnnouncement, ShopRelease } from '#shared/api/shop-content';
import type { EventRecord, RegistrationStatus } from '#shared/api/shop-events';
import type { ShopProfile } from '#shared/api/shops';
import type { ScreenTakeover } from '#shared/displays/screen-view';
import { sortedBy } from '#shared/lib/sorting';
import type { ShopAction } from '#shared/permissions/action-labels';
import { PERMISSION_DOMAINS, type ShopRole } from '#shared/permissions/domains';
import { effectiveActions as actionsOf, type StaffGrants } from '#shared/permissions/staff-permissions';
import type { Point } from '../core/places';

export interface StaffMember {
  readonly player: PlayerRecord;
  role: ShopRole;
  grants: StaffGrants;
  isPrimary: boolean;
  /** Set until the player has accepted. */
  invitation: { by: PlayerRecord; at: Date } | null;
}

export interface Registration {
  readonly id: string;
  /** Null for somebody who signed up at the counter. */
  player: PlayerRecord | null;
  displayName: string;
  note: string;
  status: RegistrationStatus;
  readonly createdAt: string;
}

export interface ShopEvent
  extends Omit<
    EventRecord,
    'shopId' | 'shopStatus' | 'counts' | 'isSample' | 'tournament' | 'tournamentId' | 'createdTournament'
  > {
  readonly shop: Shop;
  /** In the order in which they came. */
  registrations: Registration[];
  likes: Set<PlayerRecord>;
  boosts: Set<PlayerRecord>;
}

/** Brings events of its own, whose `seriesId` names it. */
export interface Series extends EventSeries {
  rule: SeriesRule;
}

/** Control over a screen that the shop gave to somebody for a while. */
export interface Pass {
  readonly id: string;
  readonly holder: PlayerRecord;
  readonly startsAt: Date;
  endsAt: Date;
  readonly powers: ScreenPowers;
  /** The only tournament that may be shown, if there is such a limit. */
  readonly tournamentId: string | null;
  /** What its holder has said to it, or the shop since. */
  answer: 'pending' | 'accepted' | 'declined' | 'revoked';
  /** What its holder put on the screen last. It goes when the shop takes the control away. */
  shown: {
    message?: Screen['message'];
    takeover?: Screen['takeover'];
    /** What the staff had there of the same tournament, which comes back. */
    replaced?: Screen['takeover'];
  };
}

export interface Screen extends Omit<ScreenRecord, 'takeover' | 'online' | 'lastSeenAt'> {
  readonly shop: Shop;
  /** The tournament that shows itself there now. */
  takeover: (ScreenTakeover & { tournamentId: string }) | null;
  schedules: SlotRecord[];
  passes: Pass[];
  lastSeenAt: Date | null;
  /** Stands for a TV that is always on, though none is there. */
  isPretended: boolean;
}

/** An ad that can cover a whole screen. */
export interface ShopAdSlide extends SlideLook {
  readonly id: string;
  /** Its picture in the shop's library. */
  readonly mediaId: string;
}

/** What a shop has settled with the payment provider and with the service. */
export interface ShopBilling {
  /** Not every shop is offered paid entry yet. */
  isOffered: boolean;
  hasCard: boolean;
  payouts: PayoutStatus;
  /** It doesn't pay its bills for cash players. */
  isBehind: boolean;
  accepted: StoreTerms['accepted'];
}

export interface Shop extends ShopProfile {
  readonly id: string;
  status: ShopStatus;
  /** Null where nobody knows any more. */
  submittedAt: Date | null;
  /** What a service of maps calls the place, where the shop was proposed from there. */
  placeId: string | null;
  /** Null where nobody has looked the address up. */
  location: { latitude: number; longitude: number } | null;
  isSample: boolean;
  staff: StaffMember[];
  followers: Set<PlayerRecord>;
  events: ShopEvent[];
  series: Series[];
  screens: Screen[];
  /** How many screens it may pair. */
  screenAllowance: number;
  /** Designs that time slots of its screens can show. */
  presets: PresetRecord[];
  /** The pictures for its screens, newest first. */
  media: MediaItem[];
  /** In the order in which they are shown. */
  adSlides: ShopAdSlide[];
  playlists: AdPlaylist[];
  announcements: ShopAnnouncement[];
  releases: ShopRelease[];
  billing: ShopBilling;
}

/** Whoever is only invited is no member yet. */
export function memberOf({ staff }: Shop, playerId: string): StaffMember | null {
  return staff.find(({ player, invitation }) => player.id === playerId && !invitation) ?? null;
}

/** Who owns the shop when its owner is gone: the member of the staff with the highest rank. */
export function heirOf({ staff }: Shop): StaffMember | null {
  const { rank } = PERMISSION_DOMAINS.shop;
  const others = staff.filter(({ isPrimary, invitation }) => !isPrimary && !invitation);
  return sortedBy(others, (a, b) => rank[b.role] - rank[a.role])[0] ?? null;
}

/** All that a player may do in the shop: nothing, for whoever isn't staff. */
export function effectiveActions(shop: Shop, playerId: string): ShopAction[] {
  const member = memberOf(shop, playerId);
  if (!member) return [];
  const held = actionsOf(PERMISSION_DOMAINS.shop, member.role, member.grants, member.isPrimary);
  return PERMISSION_DOMAINS.shop.actions.OWNER.filter((action) => held.includes(action));
}

export function pointOf({ location }: Shop): Point | null {
  return location && { lat: location.latitude, lng: location.longitude };
}

/** What isn't approved is for its staff alone. */
export function isPublicShop({ status }: Shop): boolean {
  return status === 'APPROVED' || status === 'EMAIL_VERIFIED';
}
