import type { Family } from '../core/family';
import { adminBilling } from './admin-billing';
import { adminCrashes } from './admin-crashes';
import { adminDashboard } from './admin-dashboard';
import { adminDemos } from './admin-demos';
import { adminMuteReviews } from './admin-mute-reviews';
import { adminOrphans } from './admin-orphans';
import { adminPlaces } from './admin-places';
import { adminPlayers } from './admin-players';
import { adminReports } from './admin-reports';
import { adminShops } from './admin-shops';
import { adminSupport } from './admin-support';
import { platformPosts } from './platform-posts';
import { staffCalls } from './staff-calls';

/** The calls of the admin console, for administrators and moderators. */
export const ADMIN_FAMILIES: readonly Family[] = [
  platformPosts,
  adminPlaces,
  adminDemos,
  adminOrphans,
  adminCrashes,
  adminBilling,
  adminDashboard,
  adminMuteReviews,
  adminPlayers,
  adminReports,
  adminShops,
  adminSupport,
  staffCalls,
];
