/*
 * Sample pictures and the playlists that show them, as plain tables that `plantShops` turns into
 * records. Each picture lands in its shop's library, and `isSlide` adds an ad slide that refers to
 * it. Playlists name pictures by id, and nothing checks that those ids exist.
 */
import type { ScreenMediaKind } from '#shared/displays/screen-choices';
import type { Sign } from './draw-sign';

export interface MediaSeed {
  /**
   * Also hashed into the picture's file name, and `soup-night` gives the slide id
   * `soup-night-slide`.
   */
  id: string;
  /**
   * Must be the id of a seeded shop, or planting throws.
   */
  shop: string;
  kind: ScreenMediaKind;
  title: string;
  sign: Sign;
  /** Whether the picture is also used as a full-screen ad. */
  isSlide?: boolean;
}

/** Newest first. */
export const MEDIA_SEEDS: readonly MediaSeed[] = [
  {
    id: 'soup-night',
    shop: 'crooked-lantern',
    kind: 'ad',
    title: 'Soup night',
    sign: 'lantern',
    isSlide: true,
  },
  {
    id: 'chess-lessons',
    shop: 'crooked-lantern',
    kind: 'ad',
    title: 'Chess lessons',
    sign: 'bishop',
    isSlide: true,
  },
  { id: 'dice-wall', shop: 'crooked-lantern', kind: 'background', title: 'Dice wall', sign: 'pips' },
  { id: 'domino-night', shop: 'ninth-pip', kind: 'ad', title: 'Domino night', sign: 'pips', isSlide: true },
];

/** Sample playlists of ads. */
export const PLAYLIST_SEEDS: readonly { id: string; shop: string; name: string; media: readonly string[] }[] =
  [
    {
      id: 'house-ads',
      shop: 'crooked-lantern',
      name: 'House ads',
      media: ['soup-night', 'chess-lessons'],
    },
    { id: 'pip-ads', shop: 'ninth-pip', name: 'By the door', media: ['domino-night'] },
  ];
