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
  /** Set until the player accepts the invitation to the staff. */
  invitation: { by: PlayerRecord; at: Date } | null;
}

export interface Registration {
  readonly id: string;
  /** Null for guests whom the staff has signed up. */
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
  /** In the order of sign-up. */
  registrations: Registration[];
  likes: Set<PlayerRecord>;
  boosts: Set<PlayerRecord>;
}

/** A recurring event. Events created by it have its id as `seriesId`. */
export interface Series extends EventSeries {
  rule: SeriesRule;
}

/** A pass that lets a player control a screen for a limited time. */
export interface Pass {
  readonly id: string;
  readonly holder: PlayerRecord;
  readonly startsAt: Date;
  endsAt: Date;
  readonly powers: ScreenPowers;
  /** Limits the pass to this tournament; null without a limit. */
  readonly tournamentId: string | null;
  /** The holder's answer, or that the shop has revoked the pass. */
  answer: 'pending' | 'accepted' | 'declined' | 'revoked';
  /** What the holder has put on the screen. It is removed when the pass ends. */
  shown: {
    message?: Screen['message'];
    takeover?: Screen['takeover'];
    /** The staff's own view of the same tournament before, which is restored afterwards. */
    replaced?: Screen['takeover'];
  };
}

export interface Screen extends Omit<ScreenRecord, 'takeover' | 'online' | 'lastSeenAt'> {
  readonly shop: Shop;
  /** The tournament that is shown on the screen now. */
  takeover: (ScreenTakeover & { tournamentId: string }) | null;
  schedules: SlotRecord[];
  passes: Pass[];
  lastSeenAt: Date | null;
  /** For sample data: counts as a TV that is always on, although none is connected. */
  isPretended: boolean;
}

/** A full-screen ad. */
export interface ShopAdSlide extends SlideLook {
  readonly id: string;
  /** The id of its picture in the shop's library. */
  readonly mediaId: string;
}

/** The shop's state with the payment provider and its account with the service. */
export interface ShopBilling {
  /** Paid entry isn't available to all shops yet. */
  isOffered: boolean;
  hasCard: boolean;
  payouts: PayoutStatus;
  /** True if bills for cash payments are overdue. */
  isBehind: boolean;
  accepted: StoreTerms['accepted'];
}

export interface Shop extends ShopProfile {
  readonly id: string;
  status: ShopStatus;
  /** Null when unknown. */
  submittedAt: Date | null;
  /** The map provider's id, for shops that were suggested from its data. */
  placeId: string | null;
  /** Null when the address has no known coordinates. */
  location: { latitude: number; longitude: number } | null;
  isSample: boolean;
  staff: StaffMember[];
  followers: Set<PlayerRecord>;
  events: ShopEvent[];
  series: Series[];
  screens: Screen[];
  /** The number of screens that the shop may pair. */
  screenAllowance: number;
  /** Saved designs for its screens and their time slots. */
  presets: PresetRecord[];
  /** Pictures for its screens, newest first. */
  media: MediaItem[];
  /** In the order in which they are shown. */
  adSlides: ShopAdSlide[];
  playlists: AdPlaylist[];
  announcements: ShopAnnouncement[];
  releases: ShopRelease[];
  billing: ShopBilling;
}

/** The player's entry in the staff. Players who haven't accepted their invitation don't count. */
export function memberOf({ staff }: Shop, playerId: string): StaffMember | null {
  return staff.find(({ player, invitation }) => player.id === playerId && !invitation) ?? null;
}

/** The member who takes over when the owner is gone: the one of the highest rank. */
export function heirOf({ staff }: Shop): StaffMember | null {
  const { rank } = PERMISSION_DOMAINS.shop;
  const others = staff.filter(({ isPrimary, invitation }) => !isPrimary && !invitation);
  return sortedBy(others, (a, b) => rank[b.role] - rank[a.role])[0] ?? null;
}

/** The player's permissions in the shop; none for players outside the staff. */
export function effectiveActions(shop: Shop, playerId: string): ShopAction[] {
  const member = memberOf(shop, playerId);
  if (!member) return [];
  const held = actionsOf(PERMISSION_DOMAINS.shop, member.role, member.grants, member.isPrimary);
  return PERMISSION_DOMAINS.shop.actions.OWNER.filter((action) => held.includes(action));
}

export function pointOf({ location }: Shop): Point | null {
  return location && { lat: location.latitude, lng: location.longitude };
}

/** Whether others than the staff can see the shop. */
export function isPublicShop({ status }: Shop): boolean {
  return status === 'APPROVED' || status === 'EMAIL_VERIFIED';
}
