/*
 * Builds one object of rules that look for the host's function in a `QLMR` library and otherwise
 * use a local answer. For the rules defined here, that answer is a constant given to `hubRule`, a
 * small inline function, or one of our own functions from `shared/` where a constant would be
 * useless. Most pass through `hostRule`, which takes a getter for the host's function and the
 * fallback. `canPlatformBan` chooses with `??` instead and turns the answer into a boolean, since
 * a host may return something else.
 */
import { hostNameRules } from '#shared/account/host-name-rules';
import * as houseMembers from '#shared/houses/house-members';
import { hostRule } from '#shared/lib/host-rule';
import { numberOr } from '#shared/lib/numbers';
import { wordsOfKey } from '#shared/lib/texts';
import type { organizerHubCoreModule } from '#shared/organizer/page-module';
import * as platformRoles from '#shared/permissions/platform-roles';
import * as heroes from '#shared/tournament/matches/legal-heroes';
import * as matchSteps from '#shared/tournament/matches/match-steps';
import { library } from './libraries';

/**
 * These are functions, not constants, because `library` reads `QLMR` at the moment of the call: a
 * library looked up while this module loads would miss what the host installs later.
 */
const hubCore = () => library('organizerHubCore');
const formats = () => library('tournamentFormats');
const clock = () => library('roundClock');
const standings = () => library('tournamentStandings');
const matchFlow = () => library('matchFlow');

type HubCore = typeof organizerHubCoreModule;
/**
 * The names of those members of the hub's core that are functions. Other members map to `never`,
 * which drops out of the union, so `hubRule` can't be given the name of a constant.
 */
type HubRule = {
  [Name in keyof HubCore]: HubCore[Name] extends (...args: infer _) => unknown ? Name : never;
}[keyof HubCore];

/** A rule of `QLMR.organizerHubCore` that has the same answer to everything if the host lacks it. */
function hubRule<Name extends HubRule>(name: Name, otherwise: ReturnType<HubCore[Name]>): HubCore[Name] {
  // Ignores its arguments and returns the same object each time, not a copy. A caller that changed
  // the `[]` it got from `statTiles` would change the fallback for all later calls.
  const without = () => otherwise;
  return hostRule<HubCore[Name]>(() => hubCore()[name], without as HubCore[Name]);
}

/**
 * Defined ahead of `hostRules` because the fallback of `formatSummarySentence` calls it. A host
 * that replaces only the label thus still has its wording in our sentence, which says "best of 3"
 * for 3 games per match and "best of 1" for any other number.
 */
const formatFieldLabel = hostRule(
  () => formats().formatFieldLabel,
  (_, value) => wordsOfKey(value),
);
/**
 * Also serves the fallback of `describeTiebreakersShort`, so a list of tiebreakers uses the host's
 * short labels where it has them.
 */
const tiebreakerShortLabel = hostRule(
  () => standings().tiebreakerShortLabel,
  (tiebreaker) => wordsOfKey(tiebreaker),
);

/**
 * The rules that the host of a page may replace on `QLMR`, each with its fallback for hosts without it. Page modules
 * call these, not the functions of the same names in `shared/`, which are what our own hosts install.
 */
export const hostRules = {
  ...hostNameRules,

  // The organizers' hub
  hubTabsFor: hubRule('hubTabsFor', [{ id: 'overview', label: 'Overview' }]),
  hubAdminSubIds: hubRule('hubAdminSubIds', []),
  statTiles: hubRule('statTiles', []),
  activityModel: hubRule('activityModel', null),
  eventCountsLabel: hubRule('eventCountsLabel', ''),
  ctaFor: hubRule('ctaFor', []),
  evidenceRequestChip: hubRule('evidenceRequestChip', null),
  evidencePurgeText: hubRule('evidencePurgeText', ''),
  canPlatformBan: ((...args) =>
    Boolean(
      (hubCore().canPlatformBan ?? platformRoles.canPlatformBan)(...args),
    )) as typeof platformRoles.canPlatformBan,
  assignablePlatformRoles: hostRule(
    () => hubCore().assignablePlatformRoles,
    platformRoles.assignablePlatformRoles,
  ),

  // Houses
  houseConsoleTabs: hubRule('houseConsoleTabs', []),
  houseMemberActions: hubRule('houseMemberActions', {
    role: false,
    kick: false,
    ban: false,
    transfer: false,
  }),
  houseBanDate: hubRule('houseBanDate', '—'),
  houseMembersCanPost: hostRule(() => hubCore().houseMembersCanPost, houseMembers.houseMembersCanPost),

  // Feeds
  feedConsoleVisible: hubRule('feedConsoleVisible', false),
  feedModerationGroups: hubRule('feedModerationGroups', []),
  feedPostActions: hubRule('feedPostActions', []),
  feedCommentActions: hubRule('feedCommentActions', []),
  feedPostPatch: hubRule('feedPostPatch', null),

  // Formats of tournaments
  defaultCardRules: hostRule(
    () => formats().defaultCardRules,
    () => [],
  ),
  formatFieldLabel,
  formatSummarySentence: hostRule(
    () => formats().formatSummarySentence,
    ({ structure, gamesPerMatch }) =>
      `${formatFieldLabel('structure', structure)}, best of ${gamesPerMatch === 3 ? 3 : 1}.`,
  ),
  formatPrizeList: hostRule(
    () => formats().formatPrizeList,
    () => '',
  ),
  validateFormatConfig: hostRule(
    () => formats().validateFormatConfig,
    () => ({ ok: true, errors: [] }),
  ),
  extraTurnsRuleFor: hostRule(
    () => clock().extraTurnsRuleFor,
    (_, extraTurns) => ({ kind: 'turns', n: numberOr(extraTurns, 3), unit: 'turns' }),
  ),
  usesExtraTurnsNumber: hostRule(
    () => clock().usesExtraTurnsNumber,
    (gameType) => gameType !== 'DICE_THRONE',
  ),
  tiebreakerShortLabel,
  describeTiebreakersShort: hostRule(
    () => standings().describeTiebreakersShort,
    (tiebreakers) => tiebreakers.map(tiebreakerShortLabel),
  ),

  // Matches: without our own rules as fallback, none could be run.
  legalHeroes: hostRule(() => matchFlow().legalHeroes, heroes.legalHeroes),
  phaseOf: hostRule(() => matchFlow().phaseOf, matchSteps.phaseOf),
  whoseTurn: hostRule(() => matchFlow().whoseTurn, matchSteps.whoseTurn),
};
