/*
 * Maps each tab id to the object that draws the tab and handles its events; the Record type makes
 * a missing tab a compile error.
 */
import type { HouseConsoleTab } from '#shared/houses/house-console';
import type { HouseTab } from './house-desk';
import { announcements } from './tabs/announcements';
import { bans } from './tabs/bans';
import { events } from './tabs/events';
import { feed } from './tabs/feed';
import { members } from './tabs/members';
import { requests } from './tabs/requests';
import { settings } from './tabs/settings';

export const HOUSE_TABS: Readonly<Record<HouseConsoleTab['id'], HouseTab>> = {
  requests,
  members,
  announcements,
  events,
  feed,
  bans,
  settings,
};
