/*
 * Wraps the functions of the host's hub library so that callers needn't check whether they exist.
 * `rule` covers those with a constant fallback, while the questions of who may post, ban or
 * appoint fall back to our own functions, because their answers depend on the arguments. The two
 * functions at the end combine what the host provides: one narrows a list of roles, the other
 * gathers the choices for a House.
 */
import { MAX_PICKED_GAMES } from '#shared/houses/house-choices';
import * as houseMembers from '#shared/houses/house-members';
import { hostRule } from '#shared/lib/host-rule';
import { finiteOrNull } from '#shared/lib/numbers';
import { recordsIn } from '#shared/lib/records';
import type { organizerHubCoreModule } from '#shared/organizer/page-module';
import type { PlatformRole } from '#shared/permissions/platform-roles';
import * as platformRoles from '#shared/permissions/platform-roles';
import { library } from './libraries';

/**
 * The functions of `QLMR.organizerHubCore`, which the host may replace. Each has a fallback for hosts without it,
 * mostly an empty result.
 */

type Core = typeof organizerHubCoreModule;
/**
 * Keeps only the names of functions, since the library also holds constants such as
 * `HOUSE_CONSOLE_GAMES`, which `houseChoices` reads directly.
 */
type Rule = {
  [Name in keyof Core]: Core[Name] extends (...args: infer _) => unknown ? Name : never;
}[keyof Core];

function rule<Name extends Rule>(name: Name, otherwise: ReturnType<Core[Name]>): Core[Name] {
  // The one `otherwise` object is handed out at each call, so callers must not change it.
  const without = () => otherwise;
  return hostRule<Core[Name]>(() => library('organizerHubCore')[name], without as Core[Name]);
}

export const hubTabsFor = rule('hubTabsFor', [{ id: 'overview', label: 'Overview' }]);
export const hubAdminSubIds = rule('hubAdminSubIds', []);
export const statTiles = rule('statTiles', []);
export const activityModel = rule('activityModel', null);
export const eventCountsLabel = rule('eventCountsLabel', '');
export const ctaFor = rule('ctaFor', []);
export const evidenceRequestChip = rule('evidenceRequestChip', null);
export const evidencePurgeText = rule('evidencePurgeText', '');
export const houseConsoleTabs = rule('houseConsoleTabs', []);
/**
 * Refuses all four actions, so a host without the rule never appears to permit one.
 */
export const houseMemberActions = rule('houseMemberActions', {
  role: false,
  kick: false,
  ban: false,
  transfer: false,
});
export const houseBanDate = rule('houseBanDate', '—');
export const feedConsoleVisible = rule('feedConsoleVisible', false);
export const feedModerationGroups = rule('feedModerationGroups', []);
export const feedPostActions = rule('feedPostActions', []);
export const feedCommentActions = rule('feedCommentActions', []);
export const feedPostPatch = rule('feedPostPatch', null);
export const houseMembersCanPost = hostRule(
  () => library('organizerHubCore').houseMembersCanPost,
  houseMembers.houseMembersCanPost,
);

/** Without the host's functions, our own rules decide who may mute, ban and appoint whom. */
export const canPlatformBan: typeof platformRoles.canPlatformBan = (...args) =>
  Boolean((library('organizerHubCore').canPlatformBan ?? platformRoles.canPlatformBan)(...args));
export const assignablePlatformRoles = hostRule(
  () => library('organizerHubCore').assignablePlatformRoles,
  platformRoles.assignablePlatformRoles,
);

/** The roles that `actor` may give to a player who has the role `target`. */
export function manageablePlatformRoles(actor: string, target: string): readonly PlatformRole[] {
  // Taken out of the library and called on its own, so it gets no `this`. It can only remove roles
  // that `assignablePlatformRoles` has returned, never add one; if the host lacks it, that list is
  // returned whole.
  const { canManagePlatformRole } = library('organizerHubCore');
  const roles = assignablePlatformRoles(actor);
  return canManagePlatformRole ? roles.filter((role) => canManagePlatformRole(actor, target, role)) : roles;
}

/** The options of a House's profile, from the host's lists. */
export function houseChoices() {
  // Read anew at each call, so the lists follow what the host has installed by then.
  // `MAX_PICKED_GAMES` steps in only when `finiteOrNull` gives null for the host's limit.
  const core = library('organizerHubCore');
  return {
    games: recordsIn(core.HOUSE_CONSOLE_GAMES),
    regions: recordsIn(core.HOUSE_CONSOLE_REGIONS),
    playstyles: recordsIn(core.HOUSE_CONSOLE_PLAYSTYLES),
    maxGames: finiteOrNull(core.HOUSE_CONSOLE_MAX_GAMES) ?? MAX_PICKED_GAMES,
  };
}
