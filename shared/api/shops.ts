import {
  anything,
  date,
  filledText,
  flag,
  givenList,
  givenNumber,
  givenText,
  id,
  idOrNone,
  list,
  number,
  oneOf,
  openRecord,
  optional,
  orNull,
  partOf,
  picture,
  type Read,
  record,
  text,
  withDefault,
} from '#shared/lib/reading';
import { SHOP_STATUSES, shopRole } from './my-shops';
import { ShopEventSummary, searchPageSize } from './shop-events';
import { StaffEntry } from './staff';

/** Game shops: `/api/shops/...` */

/** Values of `ShopAction`, and others added later. */
export const shopActions = list(filledText);

const intervals = optional(list(record({ open: givenText, close: givenText })));

export const OpeningHours = record({
  sun: intervals,
  mon: intervals,
  tue: intervals,
  wed: intervals,
  thu: intervals,
  fri: intervals,
  sat: intervals,
});

/** The public profile that a shop writes about itself. */
export const ShopProfile = record({
  name: text,
  address: text,
  city: text,
  state: text,
  zipCode: text,
  /** A two-letter country code. */
  country: text,
  phone: text,
  /** "" if the shop hides its address and the viewer isn't staff. */
  email: text,
  showContactEmail: withDefault(flag, true),
  website: text,
  description: text,
  /** IANA name. */
  timezone: text,
  /** Null if the shop publishes no opening hours. */
  hours: orNull(OpeningHours),
  /** Keys of `SHOP_CATEGORY_LABELS`. */
  categories: list(givenText),
  games: list(givenText),
  /** Paths on the service or URLs, like `logoUrl` and `bannerUrl`. */
  gallery: list(givenText),
  logoUrl: orNull(picture),
  bannerUrl: orNull(picture),
});
export type ShopProfile = Read<typeof ShopProfile>;

/** GET `/api/shops/<id>`. An open record, because it is handed to page modules. No field is required. */
export const ShopRecord = openRecord(
  {
    id: idOrNone,
    ...ShopProfile.fields,
    /** All published events, including past ones. */
    events: list(ShopEventSummary),
    /** Current announcements for the shop's page, most important first. */
    announcements: list(record({ id: idOrNone, title: filledText, body: text })),
    shopStatus: orNull(oneOf(SHOP_STATUSES)),
    /** Whether the viewer may claim the shop as its owner. */
    claimable: flag,
    /** Why the shop can't be claimed, for example "no_email". */
    claimBlocker: optional(text),
    /** Null if the viewer isn't staff. */
    viewerRole: orNull(filledText),
    viewerCan: shopActions,
    viewerIsPrimaryOwner: flag,
    viewerFavorited: flag,
    favoriteCount: number,
    isSample: flag,
    /** In miles, if the request contained a location. */
    distance: optional(number),
  },
  ({ status, ...shop }) => ({ shopStatus: status, status, ...shop }),
);
export type ShopRecord = Read<typeof ShopRecord>;

/** GET `/api/shops` */
export const ShopSearchAnswer = record({ shops: list(ShopRecord), total: number, pageSize: searchPageSize });
export type ShopSearchAnswer = Read<typeof ShopSearchAnswer>;

/** GET `/api/shops/map-pins` */
export const ShopPinsAnswer = record({
  /** Passed on unread to the embedded map page. */
  pins: list(anything),
  /** The number of shops without a known location. */
  unmapped: number,
});
export type ShopPinsAnswer = Read<typeof ShopPinsAnswer>;

/** An entry of GET `/api/shops/<id>/staff`. */
export const StaffRow = record({ ...StaffEntry.fields, role: shopRole });
export type StaffRow = Read<typeof StaffRow>;

/** A public entry for a tournament that names the shop as its venue. */
export const ShopTournamentRow = record({
  name: text,
  status: text,
  /** The code that players use to join. */
  code: text,
  timeZone: orNull(text),
  startsAt: orNull(date),
  entryType: orNull(oneOf(['free', 'paid'])),
  entryFee: orNull(record({ cents: givenNumber })),
  players: number,
  maxPlayers: orNull(number),
  /** Whether the shop has agreed to be the venue. */
  verified: withDefault(flag, true),
});
export type ShopTournamentRow = Read<typeof ShopTournamentRow>;

/** GET `/api/shops/<id>/tournaments` */
export const ShopTournamentsAnswer = record({ tournaments: list(ShopTournamentRow) });
export type ShopTournamentsAnswer = Read<typeof ShopTournamentsAnswer>;

/** The same for staff, who approve or remove the shop as the venue. */
export const ShopTournamentTag = record({
  tournamentId: id,
  name: text,
  verified: flag,
  /** Players have paid for it, and are refunded when the shop declines or removes it. */
  refundsEntries: flag,
});

/** GET `/api/shops/<id>/tournament-tags` */
export const TournamentTagsAnswer = record({ tags: givenList(ShopTournamentTag) });
export type TournamentTagsAnswer = Read<typeof TournamentTagsAnswer>;

/** Answers a request to claim or reclaim a shop. */
export const ClaimAnswer = record({ email: text });
export type ClaimAnswer = Read<typeof ClaimAnswer>;

/** The body of PATCH `/api/shops/<id>`: changed fields only. */
export const ShopChanges = record({
  name: optional(givenText),
  address: optional(givenText),
  city: optional(givenText),
  state: optional(givenText),
  zipCode: optional(givenText),
  phone: optional(givenText),
  email: optional(givenText),
  showContactEmail: optional(flag),
  website: optional(givenText),
  description: optional(givenText),
  games: optional(list(givenText)),
  categories: optional(list(givenText)),
  /** `hours` and `timezone` are null if the shop has none. */
  hours: optional(orNull(OpeningHours)),
  timezone: optional(orNull(givenText)),
});
export type ShopChanges = Read<typeof ShopChanges>;

const { logoUrl, bannerUrl, gallery } = ShopProfile.fields;

/** POST `/api/shops/<id>/upload?kind=<kind>` and DELETE `…/gallery?url=<url>` */
export const ShopImageAnswer = record({
  url: optional(text),
  shop: partOf(record({ logoUrl, bannerUrl, gallery })),
});
export type ShopImageAnswer = Read<typeof ShopImageAnswer>;

/** POST `/api/shops` */
export const SubmitShopAnswer = record({ id: optional(text) });
export type SubmitShopAnswer = Read<typeof SubmitShopAnswer>;

/** An entry of GET `/api/me/shop-invites`. */
export const ShopInvite = record({
  shopId: id,
  shopName: givenText,
  role: orNull(shopRole),
  city: text,
  state: text,
  invitedBy: text,
  createdAt: date,
});
export const ShopInvitesAnswer = record({ invites: givenList(ShopInvite) });
export type ShopInvitesAnswer = Read<typeof ShopInvitesAnswer>;
