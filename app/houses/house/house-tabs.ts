/*
 * Lists the House tabs once, so that the type of their values follows from the list, and turns any
 * unknown value, such as undefined, into 'overview'.
 */
import { isOneOf } from '#shared/lib/records';

export const HOUSE_TABS = [
  { value: 'overview', label: 'Overview' },
  { value: 'members', label: 'Members' },
  { value: 'events', label: 'Events' },
  { value: 'feed', label: 'Discussion' },
] as const;

export type HouseTab = (typeof HOUSE_TABS)[number]['value'];

/** "chat" is the name of the feed in older links. */
export function normalizeHouseTab(value: unknown): HouseTab {
  if (value === 'chat') return 'feed';
  const tabs = HOUSE_TABS.map((tab) => tab.value);
  return isOneOf(tabs, value) ? value : 'overview';
}
