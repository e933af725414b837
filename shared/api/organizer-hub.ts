import {
  date,
  flag,
  givenNumber,
  givenText,
  id,
  list,
  number,
  oneOf,
  optional,
  orNull,
  picture,
  type Read,
  record,
  text,
} from '#shared/lib/reading';
import { shopRole } from './my-shops';
import { ShopEventSummary } from './shop-events';
import { OpeningHours, shopActions } from './shops';
import { TournamentRow } from './tournaments';

/** A shop where the organizer is staff. */
export const HubShop = record({
  id,
  name: text,
  city: text,
  state: text,
  logoUrl: orNull(picture),
  role: orNull(shopRole),
  viewerRole: orNull(shopRole),
  viewerCan: shopActions,
  hours: orNull(OpeningHours),
  timezone: text,
  categories: list(givenText),
  favoriteCount: orNull(givenNumber),
  /** One of `SHOP_STATUSES`, or one added later. */
  status: text,
});
export type HubShop = Read<typeof HubShop>;

/** A tournament that the organizer helps to run. */
export const HubTournament = record({
  ...TournamentRow.fields,
  playerCount: orNull(givenNumber),
  checkedIn: orNull(givenNumber),
  cancelled: flag,
  shopId: orNull(text),
});
export type HubTournament = Read<typeof HubTournament>;

/** An upcoming event at one of these shops. */
export const HubEvent = record({ ...ShopEventSummary.fields, shopName: text, requireApproval: flag });
export type HubEvent = Read<typeof HubEvent>;

export const ACTIVITY_KINDS = [
  'registrations_pending',
  'registration_new',
  'checked_in',
  'venue_request',
  'tournament_completed',
  'house_request',
  'organizer_invite',
] as const;

export const HubActivity = record({
  kind: oneOf(ACTIVITY_KINDS),
  /** ISO time. */
  at: date,
  count: optional(number),
  eventTitle: optional(text),
  tournamentName: optional(text),
  actorName: optional(text),
  houseName: optional(text),
});
export type HubActivity = Read<typeof HubActivity>;

/** Open tasks for administrators. GET `/api/admin/dashboard` returns the current numbers. */
export const AdminCounts = record({
  pendingReports: optional(number),
  pendingShops: optional(number),
  pendingShopReports: optional(number),
  activeBans: optional(number),
  totalPlayers: optional(number),
});
export type AdminCounts = Read<typeof AdminCounts>;

/** GET `/api/organizer/hub`: everything that the signed-in player organizes. */
export const OrganizerHubRecord = record({
  roles: record({
    shop: flag,
    tournament: flag,
    admin: flag,
    moderator: flag,
    platformRole: optional(text),
  }),
  shops: list(HubShop),
  tournaments: list(HubTournament),
  /** Soonest first. */
  events: list(HubEvent),
  /** Invitations to help run a tournament. */
  invites: list(record({ tournamentId: id, tournamentName: text, role: text, invitedAt: date })),
  stats: record({
    activeEvents: orNull(givenNumber),
    openSignups: orNull(givenNumber),
    shopFollowers: orNull(givenNumber),
    pendingApprovals: orNull(givenNumber),
  }),
  /** Latest first. */
  activity: list(HubActivity),
  /** Only sent to administrators. */
  admin: optional(AdminCounts),
});
export type OrganizerHubRecord = Read<typeof OrganizerHubRecord>;
