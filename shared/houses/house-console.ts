/*
 * Turns House data and permissions of unknown shape into what the console shows: rows for its
 * list, and the tabs open to a viewer. Missing fields of a row get fallbacks, except for the id,
 * without which there is no row.
 */
import { feedConsoleVisible } from '#shared/feed/feed-moderation';
import { numberOr } from '#shared/lib/numbers';
import { isRecord } from '#shared/lib/records';
import { countText, textOf } from '#shared/lib/texts';
import { includesAction } from '#shared/organizer/actions';
import { houseRoleLabel } from './house-members';

export interface HouseRow {
  id: string;
  name: string;
  tag: string;
  emblemColor: string;
  /**
   * An empty text becomes null too, so a check for null is enough.
   */
  imageUrl: string | null;
  roleLabel: string;
  memberCount: number;
  pendingCount: number;
  meta: string;
}

/** A House in the list of the console, or null for invalid data. */
export function houseRowModel(house: unknown): HouseRow | null {
  if (!isRecord(house) || textOf(house.id) === '') return null;
  const memberCount = numberOr(house.memberCount, 0);
  // Only the exact value 'PRIVATE' is labeled as private; a missing or unknown one reads "Public".
  const visibility = house.visibility === 'PRIVATE' ? 'Private' : 'Public';
  return {
    id: textOf(house.id),
    name: textOf(house.name),
    tag: textOf(house.tag),
    emblemColor: textOf(house.emblemColor),
    imageUrl: textOf(house.imageUrl) || null,
    roleLabel: houseRoleLabel(house.role),
    memberCount,
    pendingCount: numberOr(house.pendingCount, 0),
    meta: `${countText(memberCount, 'member')} · ${visibility}`,
  };
}

/**
 * One of the actions is enough, so members.ban alone opens both Members and Bans. The result is a
 * function of the permissions, the same shape as feedConsoleVisible.
 */
function opensWith(...actions: string[]) {
  return (permissions: unknown) => actions.some((action) => includesAction(permissions, action));
}

/**
 * The order here is the order of the tabs, whatever order the permissions come in.
 */
const TABS = [
  { id: 'requests', label: 'Requests', isOpen: opensWith('members.approve') },
  { id: 'members', label: 'Members', isOpen: opensWith('members.kick', 'members.ban', 'ownership.transfer') },
  { id: 'announcements', label: 'Announcements', isOpen: opensWith('announcements.manage') },
  { id: 'events', label: 'Events', isOpen: opensWith('events.manage') },
  { id: 'feed', label: 'Feed', isOpen: feedConsoleVisible },
  { id: 'bans', label: 'Bans', isOpen: opensWith('members.ban') },
  { id: 'settings', label: 'Settings', isOpen: opensWith('settings.edit') },
] as const;

export interface HouseConsoleTab {
  /**
   * Derived from TABS, so a tab added there extends this type by itself.
   */
  id: (typeof TABS)[number]['id'];
  label: string;
}

/** The tabs of a House's console that the viewer's permissions open. */
export function houseConsoleTabs(permissions: unknown): HouseConsoleTab[] {
  return TABS.filter(({ isOpen }) => isOpen(permissions)).map(({ id, label }) => ({ id, label }));
}
