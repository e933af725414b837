import type { Family } from '../core/family';
import { houseAnnouncements } from './house-announcements';
import { houseDirectory } from './house-directory';
import { houseEvents } from './house-events';
import { houseInvites } from './house-invites';
import { houseMembers } from './house-members';
import { houseProfile } from './house-profile';

/** All families of Houses. Those with fixed paths must come before those with an id in the path. */
export const HOUSE_FAMILIES: readonly Family[] = [
  houseDirectory,
  houseProfile,
  houseMembers,
  houseInvites,
  houseAnnouncements,
  houseEvents,
];
