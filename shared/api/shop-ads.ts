import { SLIDE_DEPTHS, SLIDE_FITS } from '#shared/displays/model/ad-rotation';
import { PLAYLIST_SECONDS_DEFAULT } from '#shared/displays/screen-limits';
import { EVERY_DAY } from '#shared/displays/weekday-mask';
import { isWholeBetween } from '#shared/lib/numbers';
import {
  date,
  filledText,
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

/** A shop's image library and the ads on its screens: `/api/shops/<shop id>/...`. Times are ISO times. */

/** An image in the library. POST `media?kind=ad` adds one, PATCH and DELETE `media/<id>` change it. */
export const MediaItem = record({
  id,
  /** What it was uploaded for: "ad", "release" or "background". */
  kind: text,
  title: text,
  url: text,
  mime: text,
  bytes: number,
  /** From then on, no screen shows the image. */
  expiresAt: orNull(date),
});
export type MediaItem = Read<typeof MediaItem>;

/** Terms that the shop has to accept before it can advertise. */
const AdTerms = record({
  version: orNull(text),
  /** Documents that haven't been accepted yet. */
  needed: list(givenText),
  /** Whether the viewer may accept them for the shop. */
  canAccept: flag,
});
export type AdTerms = Read<typeof AdTerms>;

/** GET `media`, newest first. `?kind=ad` returns only images of that kind. */
export const MediaAnswer = record({ items: list(MediaItem), adTerms: optional(AdTerms) });
export type MediaAnswer = Read<typeof MediaAnswer>;

/** The frame of a full-screen ad. */
const slideLook = {
  borderColor: withDefault(text, '#000000'),
  borderWidth: number,
  depth: oneOf(SLIDE_DEPTHS, 'none'),
  fit: oneOf(SLIDE_FITS, 'contain'),
};
export const SlideLook = record(slideLook);
export type SlideLook = Read<typeof SlideLook>;

/** A full-screen ad. */
export const AdSlide = record({
  id,
  title: text,
  /** The URL of its image in the library. */
  url: text,
  expired: flag,
  ...slideLook,
});
export type AdSlide = Read<typeof AdSlide>;

/**
 * GET `ad-slides`, in display order. POST adds one by its `mediaId`, PATCH and DELETE `ad-slides/<id>` change it, and
 * PUT `ad-slides/order` takes all `ids` in their new order.
 */
export const AdSlidesAnswer = record({
  slides: givenList(AdSlide),
  viewerCan: record({ create: flag, edit: flag, reorder: flag, delete: flag }),
});
export type AdSlidesAnswer = Read<typeof AdSlidesAnswer>;

export const PlaylistItem = record({
  mediaId: id,
  /** The first and last time at which the item is shown; null for no limit. */
  startsAt: orNull(filledText),
  endsAt: orNull(filledText),
  /** A bit mask of weekdays. */
  days: withDefault(
    where(givenNumber, (days) => isWholeBetween(days, 1, EVERY_DAY)),
    EVERY_DAY,
  ),
});
export type PlaylistItem = Read<typeof PlaylistItem>;

/** Images that rotate in the ad slot of a screen's layout. */
export const AdPlaylist = record({
  id,
  name: text,
  /** How long each image is shown. */
  seconds: withDefault(givenNumber, PLAYLIST_SECONDS_DEFAULT),
  items: list(PlaylistItem),
});
export type AdPlaylist = Read<typeof AdPlaylist>;

/**
 * GET `playlists`. POST adds one, PATCH `playlists/<id>` changes its name and seconds, PUT `playlists/<id>/items`
 * replaces its items, DELETE removes it.
 */
export const PlaylistsAnswer = record({ playlists: list(AdPlaylist) });
export type PlaylistsAnswer = Read<typeof PlaylistsAnswer>;
