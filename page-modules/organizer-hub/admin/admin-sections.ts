/*
 * Defines the tabs of the hub's admin area and joins each one's id and labels to the section that
 * draws and loads it. `admin.ts` filters this list by the viewer's role, finds the entry whose id
 * is in the URL, and passes drawing, events, loading and leaving on to its `section`. An id that
 * the viewer may not open leads to the first entry left after the filter.
 */
import type { Section, Visit } from '#modules/organizer-hub/hub';
import { adminBillingReport } from './billing/billing-report';
import { crashes } from './crashes/crashes';
import { dashboard } from './dashboard/dashboard';
import { demos } from './demos/demos';
import { logs } from './logs/logs';
import { muteReviews } from './mute-reviews/mute-reviews';
import { orphans } from './orphans/orphans';
import { players } from './players/players';
import { feedPosts } from './posts/feed-posts';
import { news } from './posts/news';
import { reports } from './reports/reports';
import { shops } from './shops/shops';
import { suggestions } from './suggestions/suggestions';
import { support } from './support/support';

export interface AdminSection {
  /** Part of the page's URL. `HUB_ADMIN_MODERATOR_TABS` lists the sections that moderators see. */
  id: string;
  /**
   * Text of the tab. For viewers whose role limits the sections, `restrictedLabel` replaces it if
   * there is one.
   */
  label: string;
  /** Label for moderators, who may have fewer functions there. */
  restrictedLabel?: string;
  section: Section<Visit>;
}

/**
 * The order counts twice: tabs appear in it, and the first visible entry opens by default.
 */
export const ADMIN_SUBTABS: readonly AdminSection[] = [
  { id: 'overview', label: 'Overview', section: dashboard },
  { id: 'reports', label: 'Reports', section: reports },
  { id: 'support', label: 'Support', section: support },
  { id: 'shops', label: 'Shops', section: shops },
  { id: 'players', label: 'Players', restrictedLabel: 'Mutes', section: players },
  { id: 'mutereviews', label: 'Mute reviews', section: muteReviews },
  { id: 'orphans', label: 'Orphaned', section: orphans },
  { id: 'demos', label: 'Demo tournaments', section: demos },
  { id: 'logs', label: 'Logs', section: logs },
  { id: 'suggestions', label: 'Shop suggestions', section: suggestions },
  { id: 'feed', label: 'Feed', section: feedPosts },
  { id: 'news', label: 'News', section: news },
  { id: 'billing', label: 'Billing', section: adminBillingReport },
  { id: 'crashes', label: 'Crashes', section: crashes },
];
