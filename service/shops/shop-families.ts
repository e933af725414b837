import type { Family } from '../core/family';
import { billing } from './billing/billing';
import { billingStatements } from './billing/statement';
import { shopAnnouncements } from './content/announcements';
import { shopReleases } from './content/releases';
import { displayPreview } from './displays/display-preview';
import { eventSeries } from './events/event-series';
import { publicEvents } from './events/public-events';
import { registrations } from './events/registrations';
import { staffEvents } from './events/staff-events';
import { flyerPage } from './flyer-page';
import { hubSummary } from './hub-summary';
import { mapPage } from './map-page';
import { adSlides } from './media/ad-slides';
import { mediaLibrary } from './media/media-library';
import { playlists } from './media/playlists';
import { myShops } from './my-shops';
import { organizerHub } from './organizer/organizer-hub';
import { givenPasses } from './screens/given-passes';
import { presets } from './screens/presets';
import { screenPasses } from './screens/screen-passes';
import { screens } from './screens/screens';
import { timeSlots } from './screens/time-slots';
import { tvPage } from './screens/tv-page';
import { shopDirectory } from './shop-directory';
import { shopInvites } from './shop-invites';
import { shopProfile } from './shop-profile';
import { shopStaff } from './shop-staff';
import { shopVisitors } from './shop-visitors';
import { venueRequests } from './venue-requests';

/** All families of shops, their events and their screens. */
export const SHOP_FAMILIES: readonly Family[] = [
  flyerPage,
  hubSummary,
  mapPage,
  myShops,
  publicEvents,
  shopDirectory,
  shopInvites,
  shopAnnouncements,
  shopReleases,
  shopProfile,
  shopStaff,
  shopVisitors,
  venueRequests,
  displayPreview,
  givenPasses,
  presets,
  screenPasses,
  screens,
  timeSlots,
  tvPage,
  mediaLibrary,
  adSlides,
  playlists,
  registrations,
  staffEvents,
  eventSeries,
  billing,
  billingStatements,
  organizerHub,
];
