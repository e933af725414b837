import { SLIDE_DEPTHS, SLIDE_FITS } from '#shared/displays/model/ad-rotation';
import { PLAYLIST_SECONDS_DEFAULT } from '#shared/displays/screen-limits';
import { EVERY_DAY } from '#shared/displays/weekday-mask';
import { isWholeBetween } from '#shared/lib/numbers';
import {
  date,
  flag,
  givenList,
  givenNumber,
  givenText,
  id,
  list,
  number,
  oneOf,
  optional,
  orNull,
  type Read,
  record,
  text,
  where,
  withDefault,
} from '#shared/lib/reading';

/** The pictures of a shop, and where its screens advertise with them: `/api/shops/<shop id>/...`. Times are ISO times. */

/** A picture in the shop's library: POST `media?kind=ad` adds one, PATCH and DELETE `media/<id>` change it. */
export const MediaItem = record({
  id,
  /** What it was uploaded for: "ad", "release" or "background". */
  kind: text,
  title: text,
  url: text,
  mime: text,
  bytes: number,
  /** No screen shows it from then on. */
  expiresAt: orNull(date),
});
export type MediaItem = Read<typeof MediaItem>;

/** What has to be accepted before the shop advertises. */
const AdTerms = record({
  version: orNull(text),
  /** Documents that are still to be accepted. */
  needed: list(givenText),
  /** Whether the viewer may do that for the shop. */
  canAccept: flag,
});
export type AdTerms = Read<typeof AdTerms>;

/** GET `media`, newest first; with `?kind=ad` only what is of that kind */
export const MediaAnswer = record({ items: list(MediaItem), adTerms: optional(AdTerms) });
export type MediaAnswer = Read<typeof MediaAnswer>;

/** How an ad that covers a whole screen is framed. */
const slideLook = {
  borderColor: withDefault(text, '#000000'),
  borderWidth: number,
  depth: oneOf(SLIDE_DEPTHS, 'none'),
  fit: oneOf(SLIDE_FITS, 'contain'),
};
export const SlideLook = record(slideLook);
export type SlideLook = Read<typeof SlideLook>;

/** An ad that covers a whole screen from time to time. */
export const AdSlide = record({
  id,
  title: text,
  /** Of its picture in the shop's library. */
  url: text,
  expired: flag,
  ...slideLook,
});
export type AdSlide = Read<typeof AdSlide>;

/**
 * GET `ad-slides`, in the order in which they are shown. POST adds one by its `mediaId`, PATCH and DELETE
 * `ad-slides/<id>` change it, and PUT `ad-slides/order` takes all `ids` in their new order.
 */
export const AdSlidesAnswer = record({
  slides: givenList(AdSlide),
  viewerCan: record({ create: flag, edit: flag, reorder: flag, delete: flag }),
});
export type AdSlidesAnswer = Read<typeof AdSlidesAnswer>;

export const PlaylistItem = record({
  mediaId: id,
  /** When it is shown at first and at last; null for no such limit. */
  startsAt: orNull(text),
  endsAt: orNull(text),
  /** On which weekdays. */
  days: withDefault(
    where(givenNumber, (days) => isWholeBetween(days, 1, EVERY_DAY)),
    EVERY_DAY,
  ),
});
export type PlaylistItem = Read<typeof PlaylistItem>;

/** Pictures that take turns where the layout of a screen has a place for ads. */
export const AdPlaylist = record({
  id,
  name: text,
  /** How long each of them stays. */
  seconds: withDefault(givenNumber, PLAYLIST_SECONDS_DEFAULT),
  items: list(PlaylistItem),
});
export type AdPlaylist = Read<typeof AdPlaylist>;

/**
 * GET `playlists`. POST adds one, PATCH `playlists/<id>` changes its name and seconds, PUT `playlists/<id>/items` its
 * items, and DELETE removes it.
 */
export const PlaylistsAnswer = record({ playlists: list(AdPlaylist) });
export type PlaylistsAnswer = Read<typeof PlaylistsAnswer>;
