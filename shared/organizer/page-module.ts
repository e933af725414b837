import { STORE_LEGAL_DOC_TITLES, STORE_LEGAL_DOCS } from '#shared/account/legal';
import { evidenceBadge, evidenceFrameRejection } from '#shared/evidence/evidence-badges';
import { evidencePurgeText, evidenceRequestChip, evidenceTimeline } from '#shared/evidence/report-evidence';
import {
  feedCommentActions,
  feedConsoleVisible,
  feedModerationGroups,
  feedPostActions,
  feedPostPatch,
} from '#shared/feed/feed-moderation';
import { MAX_PICKED_GAMES, PLAY_STYLES, REGIONS } from '#shared/houses/house-choices';
import { houseConsoleTabs, houseRowModel } from '#shared/houses/house-console';
import { HOUSE_GAMES } from '#shared/houses/house-games';
import {
  HOUSE_ASSIGNABLE_ROLES,
  houseBanDate,
  houseMemberActions,
  houseMembersCanPost,
  houseRoleLabel,
} from '#shared/houses/house-members';
import { activityModel } from './activity';
import { eventCountsLabel } from './event-counts';
import { costLabel, entryChip, seatsLabel } from './event-labels';
import { GLOSSARY, RETIRED_TERMS } from './glossary';
import { hubAdminSubIds, hubTabsFor } from './hub-tabs';
import { ctaFor } from './quick-actions';
import { statTiles } from './stat-tiles';

/** Installed as `QLMR.organizerHubCore`. */
export const organizerHubCoreModule = {
  HOUSE_ASSIGNABLE_ROLES,
  HOUSE_CONSOLE_GAMES: HOUSE_GAMES,
  HOUSE_CONSOLE_MAX_GAMES: MAX_PICKED_GAMES,
  HOUSE_CONSOLE_PLAYSTYLES: PLAY_STYLES,
  HOUSE_CONSOLE_REGIONS: REGIONS,
  activityModel,
  ctaFor,
  eventCountsLabel,
  evidenceBadge,
  evidenceFrameRejection,
  evidencePurgeText,
  evidenceRequestChip,
  evidenceTimeline,
  feedCommentActions,
  feedConsoleVisible,
  feedModerationGroups,
  feedPostActions,
  feedPostPatch,
  houseBanDate,
  houseConsoleTabs,
  houseMemberActions,
  houseMembersCanPost,
  houseRoleLabel,
  houseRowModel,
  hubAdminSubIds,
  hubTabsFor,
  statTiles,
};

/** The organizers' part of `QLMR.copy`, which holds texts for all page modules. */
export const organizerCopyModule = {
  GLOSSARY,
  RETIRED_TERMS,
  costLabel,
  entryChip,
  seatsLabel,
};

/** Includes the legal documents, for hosts with pages on which shops accept them. */
export const hubCopyModule = { ...organizerCopyModule, STORE_LEGAL_DOCS, STORE_LEGAL_DOC_TITLES };
