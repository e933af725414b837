/*
 * Groups the exports of the tournament rules into plain objects, under the names by which pages
 * look them up. Keys are mostly the imported names themselves, so renaming an export also renames
 * what a page has to ask for; phaseOf and whoseTurn are each offered under a second key too.
 * installTournamentModules passes on the groups in TOURNAMENT_MODULES only, while the custom field
 * parts, the demo builder and the format presets are just exported for others to install.
 * Functions added to TOURNAMENT_MODULES, customFieldRules or demoBuilderModule are also picked up
 * by the test with broken arguments, and have to cope with them.
 */
import { installModule } from '#shared/lib/qlmr';
import { bracketView, columnTitle } from './bracket/bracket-view';
import {
  advanceBracket,
  bracketFinish,
  seedOrder,
  singleElimBracket,
  topCutSeeds,
} from './bracket/elimination-bracket';
import { dealGroups, roundRobinRounds } from './bracket/groups';
import { groupsView } from './bracket/groups-view';
import { ADD_MINUTES_MAX, ADD_MINUTES_MIN, applyClockAction } from './clock/clock-actions';
import {
  EXTRA_TURNS_DEFAULT,
  equalTurnsOutcome,
  extraTurnsDetail,
  extraTurnsLabel,
  extraTurnsRuleFor,
  usesExtraTurnsNumber,
} from './clock/extra-turns';
import {
  clampExtraTurns,
  clockState,
  DEFAULT_ROUND_MINUTES,
  defaultRoundClock,
  EXTRA_TURNS_MAX,
  EXTRA_TURNS_MIN,
  normalizeTimerMode,
  ROUND_MINUTES_MAX,
  ROUND_MINUTES_MIN,
} from './clock/round-clock';
import { migrateTimer } from './clock/timer-migration';
import { CARD_RULES, defaultCardRules } from './formats/card-rules';
import {
  DEFAULT_TIEBREAKERS,
  FORMAT_PRESET_IDS,
  LEGACY_TIEBREAKERS,
  TIEBREAKERS,
} from './formats/format-config';
import { FORMAT_PRESETS_V2 } from './formats/format-presets';
import { FORMAT_FIELD_LABELS, formatFieldLabel, formatSummarySentence } from './formats/format-texts';
import {
  deriveV1Fields,
  LOCAL_TOURNAMENT_V2_MIN_CLIENT_VERSION,
  needsV2Client,
  normalizeFormatConfig,
} from './formats/format-v1';
import { validateFormatConfig } from './formats/format-validation';
import { formatPrizeList, MAX_PRIZE_LABEL_LENGTH, MAX_PRIZE_ROWS, parsePrizeString } from './formats/prizes';
import { recommendedSwissRounds, resolveCutSize, resolveSwissRounds } from './formats/stage-sizes';
import { nextLocks } from './matches/hero-locks';
import { heroDisplay, heroDisplayName } from './matches/hero-names';
import { legalHeroes } from './matches/legal-heroes';
import { applyStep } from './matches/match-actions';
import { matchOutcome } from './matches/match-outcome';
import { phaseOf, whoseTurn } from './matches/match-steps';
import * as customFields from './setup/custom-fields';
import {
  cleanDemoText,
  DEMO_AUTOPLAY_SECONDS,
  DEMO_BUILDER_PRESETS,
  DEMO_HUMAN_CAP,
  DEMO_NAME_MAX,
  DEMO_SIZES,
  defaultDemoName,
  demoSeatPlan,
  validateDemoBuild,
} from './setup/demo-tournaments';
import { eliminationStandings } from './standings/elimination-standings';
import { rankStandings } from './standings/swiss-standings';
import {
  describeTiebreakers,
  describeTiebreakersShort,
  tiebreakerShortLabel,
} from './standings/tiebreaker-texts';

/** The tournament rules that page modules find on the `QLMR` namespace, by name. */
export const TOURNAMENT_MODULES = {
  tournamentFormats: {
    CARD_RULES,
    DEFAULT_TIEBREAKERS,
    FORMAT_FIELD_LABELS,
    FORMAT_PRESETS_V2,
    FORMAT_PRESET_IDS,
    LEGACY_TIEBREAKERS,
    LOCAL_TOURNAMENT_V2_MIN_CLIENT_VERSION,
    MAX_PRIZE_LABEL_LENGTH,
    MAX_PRIZE_ROWS,
    TIEBREAKERS,
    defaultCardRules,
    deriveV1Fields,
    formatFieldLabel,
    formatPrizeList,
    formatSummarySentence,
    needsV2Client,
    normalizeFormatConfig,
    parsePrizeString,
    recommendedSwissRounds,
    resolveCutSize,
    resolveSwissRounds,
    validateFormatConfig,
  },
  matchFlow: {
    applyStep,
    legalHeroes,
    matchFlowPhaseOf: phaseOf,
    matchFlowWhoseTurn: whoseTurn,
    matchOutcome,
    nextLocks,
    phaseOf,
    whoseTurn,
  },
  roundClock: {
    ADD_MINUTES_MAX,
    ADD_MINUTES_MIN,
    DEFAULT_ROUND_MINUTES,
    EXTRA_TURNS_DEFAULT,
    EXTRA_TURNS_MAX,
    EXTRA_TURNS_MIN,
    ROUND_MINUTES_MAX,
    ROUND_MINUTES_MIN,
    applyClockAction,
    clampExtraTurns,
    clockState,
    defaultRoundClock,
    equalTurnsOutcome,
    extraTurnsDetail,
    extraTurnsLabel,
    extraTurnsRuleFor,
    migrateTimer,
    normalizeTimerMode,
    usesExtraTurnsNumber,
  },
  bracket: {
    advanceBracket,
    bracketFinish,
    dealGroups,
    roundRobinRounds,
    seedOrder,
    singleElimBracket,
    topCutSeeds,
  },
  bracketView: { bracketView, columnTitle, groupsView, heroDisplay, heroDisplayName },
  tournamentStandings: {
    describeTiebreakers,
    describeTiebreakersShort,
    eliminationStandings,
    rankStandings,
    tiebreakerShortLabel,
  },
};

/**
 * The three limits for entered values are taken out by name, and the rest pattern collects every
 * other runtime export of custom-fields: the remaining limits, buildCustomConfig and the two
 * validators. A new export there therefore lands in `rules` without a change here, and becomes
 * visible to pages. Types don't exist at runtime, and helpers that aren't exported, such as
 * cleanText, stay out.
 */
const { CUSTOM_NUMBER_MIN, CUSTOM_NUMBER_MAX, CUSTOM_TEXT_VALUE_MAX, ...rules } = customFields;

/**
 * Two parts of `tournamentCustomFields`: the limits for the tournament console, and the rules for the wizard of the
 * organizers' hub.
 */
export const customFieldLimits = { CUSTOM_NUMBER_MIN, CUSTOM_NUMBER_MAX, CUSTOM_TEXT_VALUE_MAX };
/**
 * Shares no key with customFieldLimits, so code that needs both the checks and, say,
 * CUSTOM_TEXT_VALUE_MAX has to get both objects. The limits that the checks themselves use, such
 * as CUSTOM_FIELDS_MAX, are in this part.
 */
export const customFieldRules = rules;

/** Installed as `tournamentDemoBuilder`. */
export const demoBuilderModule = {
  DEMO_AUTOPLAY_SECONDS,
  DEMO_BUILDER_PRESETS,
  DEMO_HUMAN_CAP,
  DEMO_NAME_MAX,
  DEMO_SIZES,
  cleanDemoText,
  defaultDemoName,
  demoSeatPlan,
  validateDemoBuild,
};

/** The part of `tournamentFormats` that the organizers' hub needs. */
export const formatPresets = { FORMAT_PRESET_IDS, FORMAT_PRESETS_V2 };

/** Installs everything that the tournament console needs. */
export function installTournamentModules(): void {
  // Each key of TOURNAMENT_MODULES is the name under which its group is installed, so renaming a
  // key breaks the pages that use the old name. Groups go in the order in which they are written,
  // and an error in one keeps the later ones from being installed.
  for (const [name, module] of Object.entries(TOURNAMENT_MODULES)) {
    installModule(name, module, 'replace');
  }
}
