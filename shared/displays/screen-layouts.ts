/*
 * Builds the table that gives each pair of theme and layout letter a name, a purpose and a
 * template. Layouts A to C are written out per theme, while D to G are written once and copied to
 * every theme when the module loads. Lookups then search the finished list. The letter alone
 * doesn't determine the template: A is `feature` in neon, but `three` in gallery.
 */
import {
  SCREEN_THEMES,
  type ScreenLayoutLetter,
  type ScreenTemplate,
  type ScreenThemeId,
} from './screen-choices';

/** A layout of a theme, with its name, purpose and template. */
export interface ScreenLayout {
  theme: ScreenThemeId;
  /**
   * Identifies a layout only together with `theme`, as each theme has its own A, B and C.
   */
  layout: ScreenLayoutLetter;
  name: string;
  purpose: string;
  /**
   * Layouts of one theme can share a template: A and C of `light` both use `calendar`. A template
   * therefore can't be traced back to a letter.
   */
  template: ScreenTemplate;
}

/**
 * Three rows for each theme, in the order of `SCREEN_THEMES`. The type would accept a missing or
 * repeated pair of theme and letter, so only the test notices that. A new theme needs its rows A
 * to C here, but gets D to G without further changes.
 */
const OWN_LAYOUTS: readonly ScreenLayout[] = [
  {
    theme: 'neon',
    layout: 'A',
    name: 'Ad + upcoming events',
    purpose: "A large promo beside the week's schedule, with news, release and hours underneath.",
    template: 'feature',
  },
  {
    theme: 'neon',
    layout: 'B',
    name: 'Tournament spotlight',
    purpose: 'Takeover-ready: live pairings get the stage, with a promo alongside.',
    template: 'spotlight',
  },
  {
    theme: 'neon',
    layout: 'C',
    name: 'Events and live results',
    purpose: 'For tournament-heavy nights: the schedule, live standings and a promo.',
    template: 'three',
  },
  {
    theme: 'gallery',
    layout: 'A',
    name: 'Editorial event feature',
    purpose: 'The week as a printed card beside a framed feature, with a quote from the counter.',
    template: 'three',
  },
  {
    theme: 'gallery',
    layout: 'B',
    name: 'Featured banner',
    purpose: 'A wide matted feature across the top; compact details underneath.',
    template: 'hero',
  },
  {
    theme: 'gallery',
    layout: 'C',
    name: 'Curated announcements',
    purpose: 'Announcements lead; the week and a feature support them.',
    template: 'notices',
  },
  {
    theme: 'marquee',
    layout: 'A',
    name: 'Main attraction',
    purpose: 'A big poster beside the letter board, with a bulletin ticker below.',
    template: 'feature',
  },
  {
    theme: 'marquee',
    layout: 'B',
    name: 'Events and promotions',
    purpose: 'The weekly program and a promotion side by side.',
    template: 'spotlight',
  },
  {
    theme: 'marquee',
    layout: 'C',
    name: 'Center poster',
    purpose: 'The poster center stage, events and shop info in supporting columns.',
    template: 'three',
  },
  {
    theme: 'light',
    layout: 'A',
    name: 'Today and upcoming',
    purpose: 'A clear agenda leads; a promo, the announcement and hours sit beside it.',
    template: 'calendar',
  },
  {
    theme: 'light',
    layout: 'B',
    name: 'Hero ad + week strip',
    purpose: 'A full-width promo, then the week as tiles with details beside it.',
    template: 'hero',
  },
  {
    theme: 'light',
    layout: 'C',
    name: 'Calendar and releases',
    purpose: 'A seven-day calendar leads; release, hours and announcement in their own panels.',
    template: 'calendar',
  },
  {
    theme: 'cork',
    layout: 'A',
    name: 'Community notices',
    purpose: 'Pinned notes beside the weekly schedule, with a snapshot promo.',
    template: 'notices',
  },
  {
    theme: 'cork',
    layout: 'B',
    name: 'Center events flyer',
    purpose: 'The events flyer pinned in the middle, notes and a promo around it.',
    template: 'three',
  },
  {
    theme: 'cork',
    layout: 'C',
    name: 'Tournament noticeboard',
    purpose: 'Pairings pinned up front, the week beside them, store info below.',
    template: 'spotlight',
  },
  {
    theme: 'tavern',
    layout: 'A',
    name: 'Tavern event ledger',
    purpose: "The week's gatherings on parchment, a wanted-poster feature, and the notice area.",
    template: 'feature',
  },
  {
    theme: 'tavern',
    layout: 'B',
    name: 'Featured announcements',
    purpose: 'Pinned announcements and a feature lead; tonight and the hours beside them.',
    template: 'notices',
  },
  {
    theme: 'tavern',
    layout: 'C',
    name: 'Tournament ledger',
    purpose: 'The guild calendar on a chalk slate, a feature, and the tournament ledger.',
    template: 'three',
  },
];

/** These layouts are the same in all themes, apart from the colours. */
const COMMON_LAYOUTS: readonly Omit<ScreenLayout, 'theme'>[] = [
  {
    layout: 'D',
    name: 'Month wall',
    purpose: 'A live clock and the next few days beside a full month calendar with game-coloured events.',
    template: 'month',
  },
  {
    layout: 'E',
    name: 'Week planner',
    purpose: 'Seven day columns with weekends tinted, a month side band and the news underneath.',
    template: 'planner',
  },
  {
    layout: 'F',
    name: 'Promo mosaic',
    purpose: 'A hero promo with a stat strip, hours, news, up next and a QR code to the shop page.',
    template: 'mosaic',
  },
  {
    layout: 'G',
    name: 'Dashboard',
    purpose: 'Stacked cards: clock, today, up next, the week by game, a featured event and a QR code.',
    template: 'dashboard',
  },
];

/**
 * The 18 rows above come first, then four shared rows for each of the six themes, 42 in all. Neon
 * D is at index 18 and tavern G at 41. Filtering the list by a theme still gives its layouts in
 * the order A to G, because the shared letters follow the others.
 */
export const SCREEN_LAYOUTS: readonly ScreenLayout[] = [
  ...OWN_LAYOUTS,
  ...SCREEN_THEMES.flatMap(({ id }) => COMMON_LAYOUTS.map((common) => ({ theme: id, ...common }))),
];

/**
 * Takes unknown values, so the plain strings of a `ScreenDesign` can be passed without checking
 * them first. The comparison is strict: a lower-case letter or a missing value matches no row. The
 * result is then null, not a default layout, so callers have to handle that case.
 */
export function findScreenLayout(theme: unknown, layout: unknown): ScreenLayout | null {
  return SCREEN_LAYOUTS.find((row) => row.theme === theme && row.layout === layout) ?? null;
}
