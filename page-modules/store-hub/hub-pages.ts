import type { StoreHubRoutePage } from '#shared/links/store-hub-routes';
import type { StoreHubIcon } from './kit/icons';

/** The pages that can be opened; "events" is a part of the calendar. */
export type StoreHubPageId = StoreHubRoutePage;

interface PageRow {
  id: StoreHubPageId;
  title: string;
  icon: StoreHubIcon;
  /** Reached from another page, its parent, which is marked in the navigation meanwhile. */
  hidden?: true;
  parent?: StoreHubPageId;
}

/** In the order of the navigation. */
export const STORE_HUB_PAGES: readonly PageRow[] = [
  { id: 'overview', title: 'Overview', icon: 'home' },
  { id: 'calendar', title: 'Calendar', icon: 'calendar' },
  { id: 'screens', title: 'Screens', icon: 'screen' },
  { id: 'posts', title: 'Posts', icon: 'megaphone' },
  { id: 'tournaments', title: 'Tournaments', icon: 'trophy' },
  { id: 'staff', title: 'Staff & Access', icon: 'user' },
  { id: 'profile', title: 'Shop Profile', icon: 'store' },
  { id: 'billing', title: 'Billing', icon: 'card' },
  { id: 'events', title: 'Events', icon: 'calendar', hidden: true, parent: 'calendar' },
  { id: 'media', title: 'Media & Ads', icon: 'image', hidden: true, parent: 'posts' },
  { id: 'announcements', title: 'Announcements', icon: 'megaphone', hidden: true, parent: 'posts' },
];

export function pageRow(id: unknown): PageRow | undefined {
  return STORE_HUB_PAGES.find((row) => row.id === id);
}

/** The page that opens for a wish from outside. */
export function pageFor(wish: unknown): StoreHubPageId {
  return wish === 'events' ? 'calendar' : (pageRow(wish)?.id ?? 'overview');
}
