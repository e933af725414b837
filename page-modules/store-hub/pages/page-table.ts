import type { StoreHubIcon } from '#modules/store-hub/kit/icons';
import { storeHubPages } from '#modules/store-hub/open-page';
import { type PagePart, registeredPage } from '#modules/store-hub/store-page';
import { STORE_HUB_PAGE_IDS, type StoreHubPageId } from '#shared/links/store-hub-routes';
import type { ShopAction } from '#shared/permissions/action-labels';
import { limits, precheck } from './media/media-checks';
import { postRules } from './posts/post-preview';

interface PageRow extends PagePart {
  icon: StoreHubIcon;
  /** The page that leads to this one. It is marked in the navigation, which doesn't list this page. */
  parent?: StoreHubPageId;
  /**
   * Hides the page from the navigation if the viewer may not open it. Other pages stay listed and explain the refusal
   * when opened.
   */
  isSecret?: true;
}

const EVENTS = {
  icon: 'calendar',
  needs: ['event.create', 'event.edit', 'registrations.manage'],
  refusal: 'You need event permissions to use this page.',
} as const;

/** All pages of the store hub, in the order of the navigation. */
export const PAGE_TABLE: readonly PageRow[] = [
  {
    id: 'overview',
    title: 'Overview',
    icon: 'home',
    showsEvents: true,
    needs: [],
    refusal: 'Overview is for shop staff.',
    load: async () => (await import('./overview/overview')).overviewPage,
  },
  {
    id: 'calendar',
    title: 'Calendar',
    followsAddress: true,
    showsEvents: true,
    ...EVENTS,
    load: async () => (await import('./calendar/calendar')).calendarPage,
  },
  {
    id: 'screens',
    title: 'Screens',
    icon: 'screen',
    followsAddress: true,
    needs: ['screens.manage'],
    refusal: 'You need the screens permission to use this page.',
    load: async () => (await import('./screens/screens')).screensPage,
  },
  {
    id: 'posts',
    title: 'Posts',
    icon: 'megaphone',
    followsAddress: true,
    needs: [],
    refusal: '',
    load: async () => (await import('./posts/posts')).postsPage,
    published: {
      // Posts need the same right as announcements. Ask the registered page, because a host may have replaced it.
      gate(viewerCan: readonly ShopAction[]) {
        const { gate } = storeHubPages().announcements ?? {};
        return typeof gate === 'function' ? gate(viewerCan) : 'Posts are not available right now.';
      },
      _t: postRules,
    },
  },
  {
    id: 'tournaments',
    title: 'Tournaments',
    icon: 'trophy',
    needs: [],
    refusal: 'Tournaments are for shop staff.',
    load: async () => (await import('./tournaments/tournaments')).tournamentsPage,
  },
  {
    id: 'staff',
    title: 'Staff & Access',
    icon: 'user',
    needs: ['staff.view'],
    refusal: 'You need the staff permission to use this page.',
    load: async () => (await import('./staff/staff')).staffPage,
  },
  {
    id: 'profile',
    title: 'Shop Profile',
    icon: 'store',
    needs: ['shop.edit', 'shop.media'],
    refusal: 'You need shop editing permissions to use this page.',
    load: async () => (await import('./profile/profile')).profilePage,
  },
  {
    id: 'billing',
    title: 'Billing',
    icon: 'card',
    isSecret: true,
    followsAddress: true,
    needs: ['billing.manage', 'entryFees.manage'],
    refusal: 'You need the billing permission to use this page.',
    load: async () => (await import('./billing/billing')).billingPage,
  },
  {
    id: 'events',
    title: 'Events',
    parent: 'calendar',
    followsAddress: true,
    ...EVENTS,
    load: async () => (await import('./events/events')).eventsPage,
  },
  {
    id: 'media',
    title: 'Media & Ads',
    icon: 'image',
    parent: 'posts',
    needs: ['media.manage'],
    refusal: 'You need the media permission to use this page.',
    load: async () => (await import('./media/media')).mediaPage,
    published: { precheck, limits },
  },
  {
    id: 'announcements',
    title: 'Announcements',
    icon: 'megaphone',
    parent: 'posts',
    followsAddress: true,
    needs: ['announcements.manage'],
    refusal: 'You need the announcements permission to use this page.',
    load: async () => (await import('./announcements/announcements')).announcementsPage,
  },
];

export function pageRow(id: unknown): PageRow | undefined {
  return PAGE_TABLE.find((row) => row.id === id);
}

/** Maps an id from the host or from markup to a page. "events" is part of the calendar. */
export function pageFor(id: unknown): StoreHubPageId {
  return id === 'events' ? 'calendar' : (pageRow(id)?.id ?? 'overview');
}

const placeOf = ({ id }: PageRow) => STORE_HUB_PAGE_IDS.indexOf(id);

/** The values of `QLMR.storeHubPages`, by id. */
export const OWN_PAGES = Object.fromEntries(
  PAGE_TABLE.toSorted((one, other) => placeOf(one) - placeOf(other)).map((row) => [
    row.id,
    registeredPage(row),
  ]),
);

/** The value of `QLMR.storeHub.PAGES`. */
export const PUBLISHED_PAGES = PAGE_TABLE.map(({ id, title, icon, parent }) => ({
  id,
  title,
  icon,
  ...(parent && { hidden: true, parent }),
}));
