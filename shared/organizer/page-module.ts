import { TABLE } from '#shared/games/catalog';
import { MAX_PICKED_GAMES, PLAY_STYLES, REGIONS } from '#shared/vocabulary/houses';
import { eventCountsLabel } from './event-counts';
import { evidenceBadge, evidenceFrameRejection } from './evidence-badges';
import { feedCommentActions, feedConsoleVisible, feedPostActions, feedPostPatch } from './feed-moderation';
import {
  HOUSE_ASSIGNABLE_ROLES,
  houseBanDate,
  houseMemberActions,
  houseMembersCanPost,
  houseRoleLabel,
} from './house-members';
import { hubAdminSubIds, hubTabsFor } from './hub-tabs';

/** The games that a house can list, in the catalog's order. */
const HOUSE_CONSOLE_GAMES = Object.entries(TABLE)
  .filter(([id]) => id !== 'OTHER')
  .map(([id, { label }]) => ({ id, label }));

/**
 * What page modules find of the organizer's rules on the `QLMR` namespace, as `organizerHubCore`. The entry also
 * takes the view models of the hub and of the admin console.
 */
export const organizerHubCoreModule = {
  HOUSE_ASSIGNABLE_ROLES,
  HOUSE_CONSOLE_GAMES,
  HOUSE_CONSOLE_MAX_GAMES: MAX_PICKED_GAMES,
  HOUSE_CONSOLE_PLAYSTYLES: PLAY_STYLES,
  HOUSE_CONSOLE_REGIONS: REGIONS,
  eventCountsLabel,
  evidenceBadge,
  evidenceFrameRejection,
  feedCommentActions,
  feedConsoleVisible,
  feedPostActions,
  feedPostPatch,
  houseBanDate,
  houseMemberActions,
  houseMembersCanPost,
  houseRoleLabel,
  hubAdminSubIds,
  hubTabsFor,
};
