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
 * What shops tell on their screens and on their pages: `/api/shops/<shop id>/announcements` and `/releases`. Both are
 * added with POST and changed with PATCH `/<id>`, which answer the record as it is now.
 */

export const ShopAnnouncement = record({
  id,
  title: filledText,
  body: text,
  pinned: flag,
  /** ISO times; null for at once, and for ever. */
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

/** A product that is about to come out. */
export const ShopRelease = record({
  id,
  name: filledText,
  /** "2027-03-14" */
  releaseDate: date,
  /** Its picture in the shop's media library. */
  mediaId: orNull(text),
  imageUrl: optional(picture),
});
export type ShopRelease = Read<typeof ShopRelease>;

export const ReleasesAnswer = record({ releases: list(ShopRelease) });
export type ReleasesAnswer = Read<typeof ReleasesAnswer>;
export type ReleaseRequest = Pick<ShopRelease, 'name' | 'releaseDate' | 'mediaId'>;
