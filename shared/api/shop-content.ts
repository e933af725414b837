import {
  filledText,
  flag,
  id,
  optional,
  orNull,
  type Read,
  record,
  text,
  withDefault,
} from '#shared/lib/reading';

/** What shops tell on their screens and on their pages. */

export const ShopAnnouncement = record({
  id,
  title: filledText,
  body: text,
  pinned: flag,
  /** ISO times; null for at once, and for ever. */
  startsAt: orNull(text),
  endsAt: orNull(text),
  onScreens: withDefault(flag, true),
  onPage: withDefault(flag, true),
  createdAt: text,
});
export type ShopAnnouncement = Read<typeof ShopAnnouncement>;

/** A product that is about to come out. */
export const ShopRelease = record({
  id,
  name: filledText,
  /** "2027-03-14" */
  releaseDate: text,
  /** Its picture in the shop's media library. */
  mediaId: orNull(text),
  imageUrl: optional(text),
});
export type ShopRelease = Read<typeof ShopRelease>;
