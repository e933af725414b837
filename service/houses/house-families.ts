import type { Family } from '../core/family';
import { houseAnnouncements } from './house-announcements';
import { houseDirectory } from './house-directory';
import { houseEvents } from './house-events';
import { houseInvites } from './house-invites';
import { houseMembers } from './house-members';
import { houseProfile } from './house-profile';

/** All that the service answers about Houses. Paths that name one come after those that don't. */
export const HOUSE_FAMILIES: readonly Family[] = [
  houseDirectory,
  houseProfile,
  houseMembers,
  houseInvites,
  houseAnnouncements,
  houseEvents,
];
