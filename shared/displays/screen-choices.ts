/*
 * Holds the fixed choices for in-store screens as constant lists, from which the union types are
 * derived. `as const` keeps the entries as literals, so an entry added to a list is added to its
 * type too. The guards at the end narrow unknown values to these types by looking them up in the
 * same lists.
 */
import { isOneOf } from '#shared/lib/records';

/** The themes of in-store screens. */
export const SCREEN_THEMES = [
  { id: 'neon', name: 'Neon Arcade', vibe: 'High-energy, competitive' },
  { id: 'gallery', name: 'Gallery', vibe: 'Premium, editorial' },
  { id: 'marquee', name: 'Marquee', vibe: 'Theatrical, promotional' },
  { id: 'light', name: 'Clean Light', vibe: 'Minimal, most legible' },
  { id: 'cork', name: 'Corkboard', vibe: 'Community, tabletop' },
  { id: 'tavern', name: 'Tavern Wall', vibe: 'Warm, fantasy tabletop' },
] as const;

export type ScreenThemeId = (typeof SCREEN_THEMES)[number]['id'];

/**
 * Derived from the themes, so it keeps their order and can't miss one. `isScreenThemeId` needs it
 * because the entries of `SCREEN_THEMES` are objects, not ids.
 */
export const SCREEN_THEME_IDS: readonly ScreenThemeId[] = SCREEN_THEMES.map(({ id }) => id);

/**
 * A to C are described separately for each theme, D to G once for all of them. A new letter also
 * needs rows in `SCREEN_LAYOUTS`, or `findScreenLayout` returns null for it.
 */
export const SCREEN_LAYOUT_LETTERS = ['A', 'B', 'C', 'D', 'E', 'F', 'G'] as const;
export type ScreenLayoutLetter = (typeof SCREEN_LAYOUT_LETTERS)[number];

/** The templates by which the renderer arranges the areas of a screen. */
export const SCREEN_TEMPLATES = [
  'feature',
  'spotlight',
  'three',
  'hero',
  'notices',
  'calendar',
  'month',
  'planner',
  'mosaic',
  'dashboard',
] as const;
export type ScreenTemplate = (typeof SCREEN_TEMPLATES)[number];

/** The kinds of content that a design can contain. */
export const SCREEN_BLOCK_KEYS = [
  'shop_branding',
  'event_list',
  'announcement_feed',
  'new_releases',
  'store_hours',
  'ad_playlist',
  'tournament_status',
  'pairings',
  'standings',
] as const;
export type ScreenBlockKey = (typeof SCREEN_BLOCK_KEYS)[number];

/** The highest limit that can be set for the entries of a block. */
export const SCREEN_BLOCK_ENTRIES_MAX = 12;

export const SCREEN_ORIENTATIONS = ['landscape', 'portrait'] as const;
export type ScreenOrientation = (typeof SCREEN_ORIENTATIONS)[number];

export const SCREEN_TEXT_SIZES = ['s', 'm', 'l'] as const;
export type ScreenTextSize = (typeof SCREEN_TEXT_SIZES)[number];

/** What a tournament shows during a takeover. */
export const SCREEN_TAKEOVER_MODES = ['auto', 'pairings', 'standings', 'bracket', 'break'] as const;
/**
 * `TAKEOVER_MODES` repeats these values with labels for the menu. Its type rejects unknown modes
 * but doesn't demand all of them, so a new mode has to be added there by hand.
 */
export type ScreenTakeoverMode = (typeof SCREEN_TAKEOVER_MODES)[number];

export const SCREEN_MEDIA_KINDS = ['ad', 'release', 'background'] as const;
export type ScreenMediaKind = (typeof SCREEN_MEDIA_KINDS)[number];

/**
 * The theme of a `ScreenDesign` is a plain string, so it needs this check before it can be used as
 * a `ScreenThemeId`.
 */
export function isScreenThemeId(value: unknown): value is ScreenThemeId {
  return isOneOf(SCREEN_THEME_IDS, value);
}

export function isLayoutLetter(value: unknown): value is ScreenLayoutLetter {
  return isOneOf(SCREEN_LAYOUT_LETTERS, value);
}

export function isOrientation(value: unknown): value is ScreenOrientation {
  return isOneOf(SCREEN_ORIENTATIONS, value);
}

export function isTextSize(value: unknown): value is ScreenTextSize {
  return isOneOf(SCREEN_TEXT_SIZES, value);
}

export function isTakeoverMode(value: unknown): value is ScreenTakeoverMode {
  return isOneOf(SCREEN_TAKEOVER_MODES, value);
}
