import {
  date,
  filledText,
  flag,
  id,
  list,
  optional,
  orNull,
  picture,
  type Read,
  record,
  text,
  withDefault,
} from '#shared/lib/reading';

/**
 * Announcements and releases on a shop's screens and page: `/api/shops/<shop id>/announcements` and `/releases`. POST
 * adds one and PATCH `/<id>` changes it; both return the current record.
 */

export const ShopAnnouncement = record({
  id,
  title: filledText,
  body: text,
  pinned: flag,
  /** ISO times. Null means immediately and without an end. */
  startsAt: orNull(date),
  endsAt: orNull(date),
  onScreens: withDefault(flag, true),
  onPage: withDefault(flag, true),
  createdAt: date,
});
export type ShopAnnouncement = Read<typeof ShopAnnouncement>;

export const AnnouncementsAnswer = record({ announcements: list(ShopAnnouncement) });
export type AnnouncementsAnswer = Read<typeof AnnouncementsAnswer>;
export type AnnouncementRequest = Omit<ShopAnnouncement, 'id' | 'createdAt'>;

/** An upcoming product release. */
export const ShopRelease = record({
  id,
  name: filledText,
  /** For example "2027-03-14". */
  releaseDate: date,
  /** The id of its image in the shop's media library. */
  mediaId: orNull(text),
  imageUrl: optional(picture),
});
export type ShopRelease = Read<typeof ShopRelease>;

export const ReleasesAnswer = record({ releases: list(ShopRelease) });
export type ReleasesAnswer = Read<typeof ReleasesAnswer>;
export type ReleaseRequest = Pick<ShopRelease, 'name' | 'releaseDate' | 'mediaId'>;
