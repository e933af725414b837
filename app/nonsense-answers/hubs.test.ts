/*
 * Pairs addresses of the organizers' hub and of one shop's hub with the API requests that belong
 * to them, and hands the table to testAnswers. The file holds only data: a visitor from
 * visitAsAdmin, an empty object and the rows. Request paths that share a beginning are built from
 * the constants.
 */
import { visitAsAdmin } from '../../service/testing/visitors';
import { testAnswers } from '../nonsense-answers';

/** The requests of the organizers' hub. The right rail is hidden there. */
const HUB = ['/api/me/house-invites', '/api/me/screen-passes', '/api/me/shop-invites', '/api/organizer/hub'];

/** The requests of a shop's hub with its first page. */
const SHOP = '/api/shops/ninth-pip';
/**
 * The paths grow from SHOP, so the first is /api/shops/ninth-pip/hub-summary. The addresses in the
 * table and the path of the shop's feed spell out ninth-pip themselves and have to change along
 * with SHOP.
 */
const OVERVIEW = [`${SHOP}/hub-summary`, `${SHOP}/screens`];

// An array of pairs can hold an address twice: /store/ninth-pip has one row for SHOP and another
// for OVERVIEW, and the screens page has two as well.
testAnswers(await visitAsAdmin(), {}, [
  ['/organizer', HUB],
  ['/organizer?tab=admin', ['/api/admin/dashboard']],
  ['/organizer?tab=admin&view=reports', ['/api/admin/reports?status=PENDING&page=1']],
  ['/organizer?tab=admin&view=shops', ['/api/admin/shops?status=PENDING']],
  ['/organizer?tab=admin&view=logs', ['/api/admin/logs?page=1']],
  ['/store/ninth-pip', [SHOP]],
  ['/store/ninth-pip', OVERVIEW],
  ['/store/ninth-pip/calendar', ['/api/organizer/hub', `${SHOP}/series`, `${SHOP}/past-events`]],
  ['/store/ninth-pip/events?tab=drafts', [`${SHOP}/event-drafts`]],
  ['/store/ninth-pip/events?id=ninth-night', [`${SHOP}/events/ninth-night`, `${SHOP}/entry-fees`]],
  ['/store/ninth-pip/events?id=ninth-night&tab=registrations', [`${SHOP}/events/ninth-night/registrations`]],
  ['/store/ninth-pip/screens', [`${SHOP}/screens`]],
  [
    '/store/ninth-pip/screens',
    [
      `${SHOP}/display-presets`,
      `${SHOP}/display-preview?screenId=main-hall`,
      `${SHOP}/screens/main-hall/schedules`,
    ],
  ],
  ['/store/ninth-pip/staff', [`${SHOP}/staff`]],
  ['/store/ninth-pip/billing', [`${SHOP}/billing`]],
  ['/store/ninth-pip/billing?tab=entry-fees', [`${SHOP}/entry-fees`]],
  ['/store/ninth-pip/billing?tab=statement', [`${SHOP}/billing/statement`]],
  ['/store/ninth-pip/announcements', [`${SHOP}/announcements`, `${SHOP}/display-preview`]],
  ['/store/ninth-pip/announcements?tab=releases', [`${SHOP}/releases`]],
  ['/store/ninth-pip/announcements?tab=feed', ['/api/feeds/shop/ninth-pip/posts']],
  ['/store/ninth-pip/media', [`${SHOP}/media`, `${SHOP}/playlists`]],
  ['/store/ninth-pip/media?tab=playlists', [`${SHOP}/playlists`]],
  ['/store/ninth-pip/media?tab=rotation', [`${SHOP}/ad-slides`]],
  ['/store/ninth-pip/posts?id=new', [`${SHOP}/announcements`, `${SHOP}/releases`]],
]);
