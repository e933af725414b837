import { type PagePart, registeredPage } from '#modules/store-hub/hub-page';
import { storeHubPages } from '#modules/store-hub/open-page';
import type { ShopAction } from '#shared/permissions/action-labels';
import { limits, precheck } from './media/media-checks';
import { postRules } from './posts/post-preview';

const EVENTS = {
  needs: ['event.create', 'event.edit', 'registrations.manage'],
  refusal: 'You need event permissions to use this page.',
} as const;

/** A page stands in the navigation from the moment on that it has a line here. */
const PARTS: readonly PagePart[] = [
  {
    id: 'overview',
    showsEvents: true,
    needs: [],
    refusal: 'Overview is for shop staff.',
    load: async () => (await import('./overview/overview')).overviewPage,
  },
  {
    id: 'tournaments',
    needs: [],
    refusal: 'Tournaments are for shop staff.',
    load: async () => (await import('./tournaments/tournaments')).tournamentsPage,
  },
  {
    id: 'events',
    followsAddress: true,
    ...EVENTS,
    load: async () => (await import('./events/events')).eventsPage,
  },
  {
    id: 'calendar',
    followsAddress: true,
    showsEvents: true,
    ...EVENTS,
    load: async () => (await import('./calendar/calendar')).calendarPage,
  },
  {
    id: 'screens',
    followsAddress: true,
    needs: ['screens.manage'],
    refusal: 'You need the screens permission to use this page.',
    load: async () => (await import('./screens/screens')).screensPage,
  },
  {
    id: 'media',
    needs: ['media.manage'],
    refusal: 'You need the media permission to use this page.',
    load: async () => (await import('./media/media')).mediaPage,
    published: { precheck, limits },
  },
  {
    id: 'announcements',
    followsAddress: true,
    needs: ['announcements.manage'],
    refusal: 'You need the announcements permission to use this page.',
    load: async () => (await import('./announcements/announcements')).announcementsPage,
  },
  {
    id: 'posts',
    followsAddress: true,
    needs: [],
    refusal: '',
    load: async () => (await import('./posts/posts')).postsPage,
    published: {
      // Whoever may announce may post, also where another page of announcements stands in the place of ours.
      gate(viewerCan: readonly ShopAction[]) {
        const { gate } = storeHubPages().announcements ?? {};
        return typeof gate === 'function' ? gate(viewerCan) : 'Posts are not available right now.';
      },
      _t: postRules,
    },
  },
  {
    id: 'profile',
    needs: ['shop.edit', 'shop.media'],
    refusal: 'You need shop editing permissions to use this page.',
    load: async () => (await import('./profile/profile')).profilePage,
  },
  {
    id: 'staff',
    needs: ['staff.view'],
    refusal: 'You need the staff permission to use this page.',
    load: async () => (await import('./staff/staff')).staffPage,
  },
  {
    id: 'billing',
    followsAddress: true,
    needs: ['billing.manage', 'entryFees.manage'],
    refusal: 'You need the billing permission to use this page.',
    load: async () => (await import('./billing/billing')).billingPage,
  },
];

/** As they are registered, by their ids. */
export const OWN_PAGES = Object.fromEntries(PARTS.map((part) => [part.id, registeredPage(part)]));
