/*
 * Describes which block stands in which area of each screen layout, as plain data that the drawing
 * code reads. Small constants name the areas that recur, the tables combine them by theme and
 * letter, and `DISPLAY_LAYOUTS` joins the result to the rows of `SCREEN_LAYOUTS`.
 * `displayLayoutOf` then looks up one entry by its two names. An area is a pair of block and
 * options, and the options are passed on unchanged to the function that draws the block.
 */
import type { ScreenBlockKey, ScreenLayoutLetter, ScreenThemeId } from '#shared/displays/screen-choices';
import { SCREEN_LAYOUTS, type ScreenLayout } from '#shared/displays/screen-layouts';

export interface BlockOptions {
  /**
   * If this is missing or 0, the block's usual number applies. The screen's own limit can lower it
   * further.
   */
  max?: number;
  /** "sm" is compact, "md" puts the parts of a row below each other. */
  size?: 'sm' | 'md';
  /**
   * The event list draws "cal" as a calendar and "week" as tiles; "slate" stacks the rows as "md"
   * does.
   */
  variant?: 'week' | 'cal' | 'slate';
  /** Replaces the theme's heading. */
  label?: string;
}

/**
 * "pairings" and "standings" stay allowed as areas, although `renderBlock` draws events for them.
 */
export type AreaBlock = Exclude<ScreenBlockKey, 'shop_branding' | 'tournament_status'>;
export type LayoutArea = readonly [block: AreaBlock, options?: BlockOptions];

export const AREA_KEYS = ['a', 'b', 'c', 'd', 'e'] as const;
/**
 * Partial because a layout may fill fewer than five areas: neon B, for example, has no `e`.
 */
export type LayoutAreas = Readonly<Partial<Record<(typeof AREA_KEYS)[number], LayoutArea>>>;

export interface DisplayLayout extends ScreenLayout {
  areas: LayoutAreas;
}

/**
 * Without `as const` the size would widen to string and no longer fit `BlockOptions`. The object
 * is shared by several areas, so it must not be changed in place.
 */
const SMALL = { size: 'sm' } as const;
const AD: LayoutArea = ['ad_playlist'];
const HOURS: LayoutArea = ['store_hours'];
const NEWS_LINE: LayoutArea = ['announcement_feed', SMALL];
const RELEASE_LINE: LayoutArea = ['new_releases', SMALL];
const HOURS_LINE: LayoutArea = ['store_hours', SMALL];
const NEWS: LayoutArea = ['announcement_feed', { max: 2 }];
const EVENTS: LayoutArea = ['event_list', { max: 4 }];
const STACKED_EVENTS: LayoutArea = ['event_list', { max: 4, size: 'md' }];
/**
 * As this area is drawn as an event list, the 5 becomes the maximum number of events.
 */
const STANDINGS: LayoutArea = ['standings', { max: 5 }];

type OwnLetter = 'A' | 'B' | 'C';

/**
 * The record type requires A, B and C for each theme, so a new theme id doesn't compile until its
 * three layouts are added here.
 */
const OWN_AREAS: Readonly<Record<ScreenThemeId, Readonly<Record<OwnLetter, LayoutAreas>>>> = {
  neon: {
    A: { a: AD, b: EVENTS, c: NEWS_LINE, d: RELEASE_LINE, e: HOURS_LINE },
    B: { a: ['pairings'], b: AD, c: NEWS_LINE, d: HOURS_LINE },
    C: { a: STACKED_EVENTS, b: STANDINGS, c: AD, d: NEWS_LINE, e: HOURS_LINE },
  },
  gallery: {
    A: { a: STACKED_EVENTS, b: AD, c: NEWS, d: RELEASE_LINE, e: HOURS_LINE },
    B: { a: AD, b: ['event_list', { max: 2, size: 'md' }], c: NEWS_LINE, d: RELEASE_LINE, e: HOURS_LINE },
    C: { a: NEWS, b: EVENTS, c: AD, d: RELEASE_LINE, e: HOURS },
  },
  marquee: {
    A: { a: AD, b: EVENTS, c: NEWS_LINE, d: RELEASE_LINE, e: HOURS_LINE },
    B: { a: EVENTS, b: AD, c: NEWS_LINE, d: HOURS_LINE },
    C: { a: STACKED_EVENTS, b: AD, c: HOURS, d: NEWS_LINE, e: RELEASE_LINE },
  },
  light: {
    A: { a: EVENTS, b: AD, c: NEWS_LINE, d: HOURS_LINE },
    B: { a: AD, b: ['event_list', { variant: 'week' }], c: NEWS_LINE, d: RELEASE_LINE, e: HOURS },
    C: { a: ['event_list', { variant: 'cal' }], b: RELEASE_LINE, c: HOURS, d: NEWS_LINE },
  },
  cork: {
    A: { a: NEWS, b: EVENTS, c: RELEASE_LINE, d: HOURS, e: AD },
    B: { a: NEWS, b: EVENTS, c: AD, d: HOURS_LINE, e: RELEASE_LINE },
    C: { a: ['pairings'], b: STACKED_EVENTS, c: NEWS_LINE, d: HOURS_LINE },
  },
  tavern: {
    A: { a: EVENTS, b: AD, c: NEWS_LINE, d: RELEASE_LINE, e: HOURS_LINE },
    B: {
      a: NEWS,
      b: AD,
      c: ['event_list', { max: 3, size: 'md', label: 'Tonight & this week' }],
      d: HOURS,
      e: RELEASE_LINE,
    },
    C: {
      a: ['event_list', { max: 4, size: 'md', variant: 'slate', label: 'The guild calendar' }],
      b: AD,
      c: STANDINGS,
      d: NEWS_LINE,
      e: HOURS_LINE,
    },
  },
};

/** These layouts are drawn by templates. Their entry here only tells whether they contain the playlist. */
const COMMON_AREAS: Readonly<Record<Exclude<ScreenLayoutLetter, OwnLetter>, LayoutAreas>> = {
  D: {},
  E: {},
  F: { a: AD },
  G: {},
};

/**
 * The common letters and the theme's own ones don't overlap, so merging them gives one table from
 * which the row's letter picks. Neon F gets the playlist area, neon A its five areas. The order of
 * `SCREEN_LAYOUTS` is kept, and its first row serves as the fallback below.
 */
export const DISPLAY_LAYOUTS: readonly DisplayLayout[] = SCREEN_LAYOUTS.map((row) => ({
  ...row,
  areas: { ...COMMON_AREAS, ...OWN_AREAS[row.theme] }[row.layout],
}));

/** The layout with these names; the first one for unknown names. */
export function displayLayoutOf(theme: string, layout: string): DisplayLayout {
  const row = DISPLAY_LAYOUTS.find((other) => other.theme === theme && other.layout === layout);
  // The cast holds as long as `SCREEN_LAYOUTS` has at least one row.
  return row ?? (DISPLAY_LAYOUTS[0] as DisplayLayout);
}
