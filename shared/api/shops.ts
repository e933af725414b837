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
import { ShopEventSummary } from './shop-events';
import { StaffEntry } from './staff';

/** Game shops: `/api/shops/...` */

/** `ShopAction`s, and what a newer service adds to them. */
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

/** What a shop tells about itself. */
export const ShopProfile = record({
  name: text,
  address: text,
  city: text,
  state: text,
  zipCode: text,
  /** Two capitals. */
  country: text,
  phone: text,
  /** "" for everybody but the staff when the shop keeps it to itself. */
  email: text,
  showContactEmail: withDefault(flag, true),
  website: text,
  description: text,
  /** IANA name. */
  timezone: text,
  /** Null when the shop doesn't tell them. */
  hours: orNull(OpeningHours),
  /** Keys of `SHOP_CATEGORY_LABELS`. */
  categories: list(givenText),
  games: list(givenText),
  /** Paths of the service or whole addresses, as those of the logo and the banner. */
  gallery: list(givenText),
  logoUrl: orNull(picture),
  bannerUrl: orNull(picture),
});
export type ShopProfile = Read<typeof ShopProfile>;

/** GET `/api/shops/<id>`, which others' pages are handed. Nothing of it must be there. */
export const ShopRecord = openRecord(
  {
    id: idOrNone,
    ...ShopProfile.fields,
    /** All that are published, past ones too. */
    events: list(ShopEventSummary),
    /** What it announces on its page at the moment, the most important first. */
    announcements: list(record({ id: idOrNone, title: filledText, body: text })),
    shopStatus: orNull(oneOf(SHOP_STATUSES)),
    /** The viewer may claim the listing. */
    claimable: flag,
    /** "no_email", or another reason why not. */
    claimBlocker: optional(text),
    /** Null for whoever isn't staff. */
    viewerRole: orNull(shopRole),
    viewerCan: shopActions,
    viewerIsPrimaryOwner: flag,
    viewerFavorited: flag,
    favoriteCount: number,
    isSample: flag,
    /** In miles, where a place was asked for. */
    distance: optional(number),
  },
  ({ status, ...shop }) => ({ shopStatus: status, status, ...shop }),
);
export type ShopRecord = Read<typeof ShopRecord>;

/** GET `/api/shops` */
export const ShopSearchAnswer = record({ shops: list(ShopRecord), total: number, pageSize: number });
export type ShopSearchAnswer = Read<typeof ShopSearchAnswer>;

/** GET `/api/shops/map-pins` */
export const ShopPinsAnswer = record({
  /** For the page of the map, which knows what they hold. */
  pins: list(anything),
  /** Shops of which nobody knows where they are. */
  unmapped: number,
});
export type ShopPinsAnswer = Read<typeof ShopPinsAnswer>;

/** An entry of GET `/api/shops/<id>/staff`. */
export const StaffRow = record({ ...StaffEntry.fields, role: shopRole });
export type StaffRow = Read<typeof StaffRow>;

/** A tournament that names the shop as its venue, as everybody sees it. */
export const ShopTournamentRow = record({
  name: text,
  status: text,
  /** By which players join it. */
  code: text,
  timeZone: orNull(text),
  startsAt: orNull(date),
  entryType: orNull(oneOf(['free', 'paid'])),
  entryFee: orNull(record({ cents: givenNumber })),
  players: number,
  maxPlayers: orNull(number),
  /** The shop agreed to be the venue. */
  verified: withDefault(flag, true),
});
export type ShopTournamentRow = Read<typeof ShopTournamentRow>;

/** GET `/api/shops/<id>/tournaments` */
export const ShopTournamentsAnswer = record({ tournaments: list(ShopTournamentRow) });
export type ShopTournamentsAnswer = Read<typeof ShopTournamentsAnswer>;

/** The same for the shop's staff, who settle whether it may. */
export const ShopTournamentTag = record({ tournamentId: id, name: text, verified: flag });

/** GET `/api/shops/<id>/tournament-tags` */
export const TournamentTagsAnswer = record({ tags: givenList(ShopTournamentTag) });
export type TournamentTagsAnswer = Read<typeof TournamentTagsAnswer>;

/** A request of a shop's owner, or of whoever says to be that. */
export const ClaimAnswer = record({ email: text });
export type ClaimAnswer = Read<typeof ClaimAnswer>;

/** What PATCH `/api/shops/<id>` takes: only what differs. */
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
  /** Null when the shop has none, as the zone. */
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
