/*
 * Describes the navigation as plain data: sections of items, and separate footer items, for three
 * surfaces. Each item says which surfaces show it and where it leads on each of them, and these
 * two statements have to agree. The functions in `navigation.ts` filter the tables by surface,
 * keep their order and drop sections left without items. Moving an entry here therefore moves it
 * on each surface that shows it.
 */
import type { Pillar } from './pillars';

/**
 * The order counts: a test filters this list by the links of an item and expects exactly the
 * item's `surfaces`. Writing ['web', 'app'] in an item would fail, although it names the same
 * surfaces.
 */
export const NAV_SURFACES = ['app', 'web', 'mobile'] as const;

/**
 * Derived from the list, so a new surface makes the compiler ask for a link in each item's `href`.
 * `labels` is partial and may leave it out.
 */
export type NavSurface = (typeof NAV_SURFACES)[number];

/**
 * A closed set of names, so that a misspelt icon in the tables fails to compile. A new icon has to
 * be added here before an item can use it.
 */
export type NavIcon =
  | 'home'
  | 'bookClosed'
  | 'scroll'
  | 'grid'
  | 'podium'
  | 'pin'
  | 'calendar'
  | 'store'
  | 'users'
  | 'shield'
  | 'target';

export interface NavItem {
  /**
   * Identifies the item independently of its label, which can differ by surface: 'houses' reads
   * "Houses" on the web and "Social" on mobile.
   */
  key: string;
  label: string;
  /** Labels for surfaces that use another name. */
  labels?: Readonly<Partial<Record<NavSurface, string>>>;
  icon: NavIcon;
  pillar: Pillar;
  /**
   * Has to name exactly the surfaces with a link in `href`. The filter looks only at this list, so
   * an item listed for a surface without a link would still be shown there.
   */
  surfaces: readonly NavSurface[];
  /** The link on each surface, or null if it has no such page. */
  href: Readonly<Record<NavSurface, string | null>>;
  /** Shown as a second line on some surfaces. */
  desc?: string;
}

/**
 * Serves both the table below and the result of `navSectionsFor`, where `items` holds only those
 * of one surface.
 */
export interface NavSection {
  key: string;
  label: string;
  items: readonly NavItem[];
}

/**
 * The community section has one item for the app and another for web and mobile, so it is shown on
 * all three although no item covers them all.
 */
export const NAV_SECTIONS: readonly NavSection[] = [
  {
    key: 'main',
    label: 'MAIN',
    items: [
      {
        key: 'home',
        label: 'Home',
        icon: 'home',
        pillar: 'arena',
        surfaces: NAV_SURFACES,
        href: { app: '/', web: '/app/home', mobile: '/m/hub.html' },
      },
    ],
  },
  {
    key: 'library',
    label: 'THE LIBRARY',
    items: [
      {
        key: 'codex',
        label: 'Codex',
        icon: 'bookClosed',
        pillar: 'library',
        surfaces: NAV_SURFACES,
        href: { app: '/encyclopedia', web: '/app/codex', mobile: '/m/encyclopedia.html' },
        desc: 'Dice Throne heroes, abilities & rules',
      },
      {
        key: 'rules',
        label: 'Rules',
        icon: 'scroll',
        pillar: 'library',
        surfaces: NAV_SURFACES,
        href: { app: '/rules', web: '/app/rules', mobile: '/m/rules.html' },
        desc: 'Rulebook & reference',
      },
      {
        key: 'game-library',
        label: 'Game Library',
        icon: 'grid',
        pillar: 'library',
        surfaces: ['app'],
        href: { app: '/game-library', web: null, mobile: null },
      },
    ],
  },
  {
    key: 'colosseum',
    label: 'THE COLOSSEUM',
    items: [
      {
        key: 'leaderboard',
        label: 'Leaderboard',
        icon: 'podium',
        pillar: 'colosseum',
        surfaces: NAV_SURFACES,
        href: { app: '/leaderboard', web: '/app/leaderboard', mobile: '/m/leaderboard.html' },
        desc: 'Rankings across every game',
      },
      {
        key: 'local-shops',
        label: 'Shops',
        icon: 'pin',
        pillar: 'colosseum',
        surfaces: NAV_SURFACES,
        href: { app: '/local-shops', web: '/app/shops', mobile: '/m/shops.html' },
        desc: 'Find tables & events near you',
      },
      {
        key: 'events',
        label: 'Events',
        icon: 'calendar',
        pillar: 'colosseum',
        surfaces: NAV_SURFACES,
        href: { app: '/events', web: '/app/events', mobile: '/m/events.html' },
      },
      {
        key: 'organizer',
        label: 'Organizer Hub',
        icon: 'store',
        pillar: 'colosseum',
        surfaces: NAV_SURFACES,
        href: { app: '/organizer', web: '/app/organizer', mobile: '/m/organizer.html' },
        desc: 'Run your shop, tournaments & events',
      },
      {
        key: 'store-hub',
        label: 'Store Hub',
        icon: 'store',
        pillar: 'colosseum',
        surfaces: ['app', 'web'],
        href: { app: '/store', web: '/app/store', mobile: null },
        desc: 'Run your shop',
      },
    ],
  },
  {
    key: 'community',
    label: 'COMMUNITY',
    items: [
      {
        key: 'social-hub',
        label: 'Social Hub',
        icon: 'users',
        pillar: 'community',
        surfaces: ['app'],
        href: { app: '/social', web: null, mobile: null },
      },
      {
        key: 'houses',
        label: 'Houses',
        labels: { mobile: 'Social' },
        icon: 'shield',
        pillar: 'community',
        surfaces: ['web', 'mobile'],
        href: { app: null, web: '/app/community', mobile: '/m/social.html' },
        desc: 'Posts & chat with your groups',
      },
    ],
  },
];

/** Shown at the bottom of the navigation, below the sections. */
export const NAV_FOOTER_ITEMS: readonly NavItem[] = [
  {
    key: 'settings',
    label: 'Settings',
    icon: 'target',
    pillar: 'community',
    surfaces: ['app', 'web'],
    href: { app: '/settings', web: '/app/settings', mobile: null },
  },
];
