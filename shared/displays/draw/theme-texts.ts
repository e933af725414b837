/*
 * Holds the wording of each theme and picks the heading for a list of events. The table gives one
 * text per labelled block and theme, plus a line for when there are no events. `eventsLabel` takes
 * a heading and the events shown under it, and swaps the heading if it promises this week but a
 * later event is listed.
 */
import type { DisplayEvent } from '#shared/displays/model/display-model';
import type { ScreenBlockKey, ScreenThemeId } from '#shared/displays/screen-choices';
import { ownValue } from '#shared/lib/records';

/** Blocks that have a heading. */
export type LabelledBlock = Exclude<ScreenBlockKey, 'shop_branding' | 'ad_playlist' | 'tournament_status'>;

/**
 * Extends a record of all labelled blocks, so a theme that lacks a heading doesn't compile.
 */
interface ThemeTexts extends Readonly<Record<LabelledBlock, string>> {
  /** Shown instead of an empty list of events. */
  openPlay: string;
}

/** The headings of each theme, in its own style. */
export const THEME_TEXTS: Readonly<Record<ScreenThemeId, ThemeTexts>> = {
  neon: {
    event_list: 'Up next',
    announcement_feed: 'News',
    new_releases: 'New release',
    store_hours: 'Shop hours',
    pairings: 'Live · pairings',
    standings: 'Live results',
    openPlay: 'Open play this week',
  },
  gallery: {
    event_list: 'This week',
    announcement_feed: 'From the counter',
    new_releases: 'New arrivals',
    store_hours: 'Hours',
    pairings: 'Pairings',
    standings: 'Standings',
    openPlay: 'Open play this week',
  },
  marquee: {
    event_list: 'Coming attractions',
    announcement_feed: 'Bulletin',
    new_releases: 'New release',
    store_hours: 'Box office hours',
    pairings: "Tonight's matchups",
    standings: 'Leaderboard',
    openPlay: 'Open play all week',
  },
  light: {
    event_list: 'Coming up',
    announcement_feed: 'Announcement',
    new_releases: 'New release',
    store_hours: 'Hours',
    pairings: 'Round pairings',
    standings: 'Standings',
    openPlay: 'Open play this week',
  },
  cork: {
    event_list: 'This week',
    announcement_feed: 'News!',
    new_releases: 'New arrival',
    store_hours: 'Hours',
    pairings: 'Tournament board',
    standings: 'Standings',
    openPlay: 'Open play this week!',
  },
  tavern: {
    event_list: "The week's gatherings",
    announcement_feed: 'Hear ye!',
    new_releases: 'Arriving by caravan',
    store_hours: 'Tavern hours',
    pairings: "Tonight's duels",
    standings: 'Tournament ledger',
    openPlay: 'Open play, all week',
  },
};

export const ASK_AT_COUNTER = 'Ask at the counter';

/**
 * The keys are compared with the whole heading, so rewording a heading in `THEME_TEXTS` means
 * changing its key here too; otherwise it's no longer replaced.
 */
const BEYOND_THIS_WEEK: Readonly<Record<string, string>> = {
  'This week': 'Coming up',
  "The week's gatherings": 'Gatherings to come',
  'Tonight & this week': 'Tonight & to come',
};

/** The heading of a list of events. Headings that mention this week are replaced if an event is later. */
export function eventsLabel(label: string, shown: readonly DisplayEvent[]): string {
  // A `day` of -1 also stands for a missing or invalid day, so only a dated event counts as later.
  // With "This week", an event with day -1 and date "2025-12-20" gives "Coming up".
  const isAnyLater = shown.some(({ day, date }) => day < 0 && date !== '');
  // Headings without a replacement, such as "Up next", stay as they are.
  return (isAnyLater && ownValue(BEYOND_THIS_WEEK, label)) || label;
}
