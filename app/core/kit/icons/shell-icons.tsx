/*
 * Maps the names of navigation icons to drawings, some borrowed from the app's icons and some
 * drawn here. The drawings have no svg of their own: `ShellIcon` looks one up and puts it into
 * `LineIcon`, which supplies the grid of 24 units, the stroke and the empty fill. Shapes therefore
 * have to fit that grid, and set a fill only where they should be solid, like the star over the
 * podium.
 */
import type { ReactNode } from 'react';
import type { NavIcon } from '#shared/navigation/nav-table';
import { APP_ICONS } from './app-icons';

/**
 * The record below needs a drawing for each of these names, so a name added here or to `NavIcon`
 * without one is a type error.
 */
type ShellIconName = NavIcon | 'zap' | 'trophy' | 'monitor' | 'back' | 'chev' | 'search' | 'bell' | 'cross';

/**
 * A key may differ from the borrowed icon's name: `home` shows `house` and `zap` shows `bolt`.
 */
export const SHELL_ICONS: Readonly<Record<ShellIconName, ReactNode>> = {
  home: APP_ICONS.house,
  zap: APP_ICONS.bolt,
  users: APP_ICONS.users,
  bookClosed: (
    <path d="M6.5 3H18a1.5 1.5 0 0 1 1.5 1.5v15A1.5 1.5 0 0 1 18 21H6.5a2 2 0 0 1-2-2V5a2 2 0 0 1 2-2zM8.5 3v18M12 7.5h4" />
  ),
  scroll: (
    <path d="M7.5 17.5V5.5A2.5 2.5 0 0 0 5 3h11.5A2.5 2.5 0 0 1 19 5.5v10M5 3a2.5 2.5 0 0 0-2.5 2.5V8h5M11 8.5h4.5M11 12.5h4.5M21.5 15.5h-11v3a2.5 2.5 0 0 1-2.5 2.5h11a2.5 2.5 0 0 0 2.5-2.5z" />
  ),
  grid: (
    <>
      <rect x="3.5" y="3.5" width="7" height="7" rx="1.5" />
      <rect x="13.5" y="3.5" width="7" height="7" rx="1.5" />
      <rect x="3.5" y="13.5" width="7" height="7" rx="1.5" />
      <rect x="13.5" y="13.5" width="7" height="7" rx="1.5" />
    </>
  ),
  trophy: APP_ICONS.trophy,
  podium: (
    <>
      <path d="M3 21v-5.5h6V12h6v6h6v3zM9 15.5V21M15 18v3" />
      <path
        d="m12 2 1.2 2.4 2.6.4-1.9 1.8.5 2.6L12 8l-2.4 1.2.5-2.6-1.9-1.8 2.6-.4z"
        fill="currentColor"
        stroke="none"
      />
    </>
  ),
  pin: (
    <>
      <path d="M12 21.5c-4.5-4.5-7-8-7-11.5a7 7 0 0 1 14 0c0 3.5-2.5 7-7 11.5z" />
      <circle cx="12" cy="10" r="2.5" />
    </>
  ),
  store: (
    <path d="M4.5 11v10h15V11M4.5 3.5h15L21.5 8a3 3 0 0 1-6.3.8 3.2 3.2 0 0 1-6.4 0A3 3 0 0 1 2.5 8zM10 21v-6h4v6" />
  ),
  calendar: APP_ICONS.calendar,
  shield: APP_ICONS.shield,
  monitor: (
    <>
      <rect x="3" y="4" width="18" height="12.5" rx="2" />
      <path d="M12 16.5V20M8 20.5h8" />
    </>
  ),
  target: (
    <>
      <circle cx="12" cy="12" r="9" />
      <circle cx="12" cy="12" r="5" />
      <circle cx="12" cy="12" r="1" />
    </>
  ),
  back: <path d="m15 5-7 7 7 7" />,
  chev: <path d="m9 5 7 7-7 7" />,
  search: APP_ICONS.search,
  bell: <path d="M5 17h14c-1.5-1.5-2-3.5-2-7a5 5 0 0 0-10 0c0 3.5-.5 5.5-2 7zM10 20.5h4" />,
  cross: APP_ICONS.cross,
};
