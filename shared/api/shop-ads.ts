import { SLIDE_DEPTHS } from '#shared/displays/model/ad-rotation';
import { flag, id, list, number, oneOf, type Read, record, text, withDefault } from '#shared/lib/reading';

/** An ad that covers a whole screen from time to time. */
export const AdSlide = record({
  id,
  title: text,
  /** Of its picture in the shop's library. */
  url: text,
  expired: flag,
  borderColor: withDefault(text, '#000000'),
  borderWidth: number,
  depth: oneOf(SLIDE_DEPTHS, 'none'),
  fit: oneOf(['contain', 'cover'], 'contain'),
});
export type AdSlide = Read<typeof AdSlide>;

/** GET `/api/shops/<shop id>/ad-slides`, in the order in which they are shown */
export const AdSlidesAnswer = record({ slides: list(AdSlide) });
export type AdSlidesAnswer = Read<typeof AdSlidesAnswer>;

/** Pictures that take turns where the layout of a screen has a place for ads. */
export const AdPlaylist = record({ id, name: text });
export type AdPlaylist = Read<typeof AdPlaylist>;

/** GET `/api/shops/<shop id>/playlists` */
export const PlaylistsAnswer = record({ playlists: list(AdPlaylist) });
export type PlaylistsAnswer = Read<typeof PlaylistsAnswer>;
