import type { Family } from '../core/family';
import { adminBilling } from './admin-billing';
import { adminCrashes } from './admin-crashes';
import { adminDashboard } from './admin-dashboard';
import { adminMuteReviews } from './admin-mute-reviews';
import { adminOrphans } from './admin-orphans';
import { adminPlayers } from './admin-players';
import { adminReports } from './admin-reports';
import { adminShops } from './admin-shops';
import { adminSupport } from './admin-support';
import { staffCalls } from './staff-calls';

/** What administrators and moderators of the service do. */
export const ADMIN_FAMILIES: readonly Family[] = [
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
