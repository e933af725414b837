/*
 * Validates a tournament format of unknown origin and reports all errors, not just the first.
 * `CHECKS` is a list of small functions that receive the whole config, because several rules
 * depend on more than one field. `validateFormatConfig` runs them in order, and `isFormatConfig`
 * reduces the result to a type guard. Where one check can't decide because another field is
 * invalid, it stays silent and leaves the error to that field's own check.
 */
import { isWholeBetween, isWholeNumber, numberOr } from '#shared/lib/numbers';
import { isOneOf, isRecord, ownValue, type UnknownRecord } from '#shared/lib/records';
import { textOf, writtenText } from '#shared/lib/texts';
import {
  EXTRA_TURNS_MAX,
  EXTRA_TURNS_MIN,
  ROUND_MINUTES_MAX,
  ROUND_MINUTES_MIN,
  TIMER_MODES,
} from '#shared/tournament/clock/round-clock';
import {
  FORMAT_PRESET_IDS,
  type FormatConfigV2,
  HERO_RULES,
  PICK_REVEALS,
  SEEDINGS,
  STRUCTURES,
  TIEBREAKERS,
} from './format-config';

const NAME_MAX = 60;
export const RULES_MAX = 4000;
const GAMES_PER_MATCH = [1, 3] as const;

export interface FormatError {
  field: string;
  message: string;
}

/**
 * `field` is only the name under which the error is shown; `run` may read other fields as well.
 */
interface Check {
  field: string;
  /** Returns the error, or null. A field counts as missing when its value is undefined. */
  run: (config: UnknownRecord) => string | null;
}

/**
 * Makes a check for a rule that depends on a single field. The message is fixed when the module
 * loads, so it can't contain the rejected value.
 */
function must(field: string, holds: (value: unknown) => boolean, message: string): Check {
  return { field, run: ({ [field]: value }) => (holds(value) ? null : message) };
}

/**
 * Skips the check only for `undefined`. A `null` is still passed on and usually rejected, as with
 * `topCut: null`.
 */
function mayBeAbsent(check: Check): Check {
  return { ...check, run: (config) => (config[check.field] === undefined ? null : check.run(config)) };
}

function mustBeOneOf(field: string, values: readonly unknown[]): Check {
  return must(field, (value) => isOneOf(values, value), `${field} must be one of ${values.join(', ')}`);
}

/** All checks, in the order in which organizers see the errors. */
const CHECKS: readonly Check[] = [
  must('version', (version) => version === 2, 'formatConfig version must be 2'),
  {
    field: 'preset',
    run: ({ preset }) =>
      isOneOf(FORMAT_PRESET_IDS, preset) ? null : `unknown preset "${writtenText(preset)}"`,
  },
  { field: 'name', run: ({ name }) => nameError(name) },
  must(
    'rules',
    (rules) => textOf(rules).length <= RULES_MAX,
    `rules must be ${RULES_MAX} characters or fewer`,
  ),
  mustBeOneOf('structure', STRUCTURES),
  must(
    'swissRounds',
    (rounds) => rounds === 'auto' || isWholeBetween(rounds, 1, 20),
    'swissRounds must be "auto" or an integer from 1 to 20',
  ),
  mayBeAbsent({ field: 'topCut', run: ({ topCut }) => topCutError(topCut) }),
  mayBeAbsent(
    must('groupSize', (size) => isWholeBetween(size, 2, 16), 'groupSize must be an integer from 2 to 16'),
  ),
  mustBeOneOf('seeding', SEEDINGS),
  { field: 'teamSize', run: teamSizeError },
  {
    field: 'heroRule',
    // Looks at own keys only, so an inherited name such as 'toString' isn't taken for a hero rule.
    run: ({ heroRule }) =>
      ownValue(HERO_RULES, heroRule) ? null : `unknown heroRule "${writtenText(heroRule)}"`,
  },
  { field: 'bring', run: bringError },
  { field: 'ban', run: banError },
  mustBeOneOf('pickReveal', PICK_REVEALS),
  must('gamesPerMatch', (games) => isOneOf(GAMES_PER_MATCH, games), 'gamesPerMatch must be 1 or 3'),
  {
    field: 'bo3DistinctWinners',
    // This rule and the next are separate entries under the same field, so that a format breaking
    // both gets both messages.
    run: ({ bo3DistinctWinners, gamesPerMatch }) =>
      bo3DistinctWinners === true && gamesPerMatch !== 3
        ? 'bo3DistinctWinners requires gamesPerMatch 3'
        : null,
  },
  {
    field: 'bo3DistinctWinners',
    // A missing `bring` counts as 2 and passes here, since `bringError` already reports it.
    run: ({ bo3DistinctWinners, bring }) =>
      bo3DistinctWinners === true && numberOr(bring, 2) < 2
        ? 'bo3DistinctWinners requires at least 2 heroes available'
        : null,
  },
  must(
    'roundMinutes',
    (minutes) => isWholeBetween(minutes, ROUND_MINUTES_MIN, ROUND_MINUTES_MAX),
    `roundMinutes must be an integer from ${ROUND_MINUTES_MIN} to ${ROUND_MINUTES_MAX}`,
  ),
  mayBeAbsent(
    must('timerMode', (mode) => isOneOf(TIMER_MODES, mode), 'timerMode must be builtin or external'),
  ),
  mayBeAbsent(
    must(
      'extraTurns',
      (turns) => isWholeBetween(turns, EXTRA_TURNS_MIN, EXTRA_TURNS_MAX),
      `extraTurns must be an integer from ${EXTRA_TURNS_MIN} to ${EXTRA_TURNS_MAX}`,
    ),
  ),
  mayBeAbsent(
    must(
      'topCutGamesPerMatch',
      (games) => isOneOf(GAMES_PER_MATCH, games),
      'topCutGamesPerMatch must be 1 or 3',
    ),
  ),
  { field: 'tiebreakers', run: ({ tiebreakers }) => tiebreakersError(tiebreakers) },
];

/** Checks the complete format and returns all errors. */
export function validateFormatConfig(config: unknown): { ok: boolean; errors: FormatError[] } {
  // Anything that isn't a record is checked like an empty format, so callers get the errors of the
  // required fields instead of an exception.
  const fields = isRecord(config) ? config : {};
  // `flatMap` drops the checks that pass, because an empty array adds nothing, and keeps the order
  // of `CHECKS`.
  const errors = CHECKS.flatMap(({ field, run }) => {
    const message = run(fields);
    return message === null ? [] : [{ field, message }];
  });
  return { ok: errors.length === 0, errors };
}

/**
 * Lets callers narrow an unknown value to the config type; use `validateFormatConfig` when the
 * reasons are needed.
 */
export function isFormatConfig(value: unknown): value is FormatConfigV2 {
  return validateFormatConfig(value).ok;
}

function nameError(name: unknown): string | null {
  // A missing or `null` name passes this line so that it gets the clearer message 'name is
  // required' from the next one. A number such as 7 stops here.
  if (typeof (name ?? '') !== 'string') return 'name must be text';
  if (textOf(name).trim() === '') return 'name is required';
  // The length is taken before trimming, so spaces at the ends count towards the limit.
  return textOf(name).length > NAME_MAX ? `name must be ${NAME_MAX} characters or fewer` : null;
}

function topCutError(topCut: unknown): string | null {
  if (!isRecord(topCut)) return 'topCut must be an object with size or percent';
  const { size, percent } = topCut;
  // The two sides are equal if both values are missing or both are given, and either is an error:
  // `{}` gives true === true, `{ size: 4, percent: 50 }` gives false === false.
  if ((size === undefined) === (percent === undefined)) {
    return 'topCut must specify exactly one of size or percent';
  }
  if (percent === undefined) {
    return isWholeNumber(size) && size >= 2 ? null : 'topCut.size must be an integer of at least 2';
  }
  // A percentage that isn't a number becomes 0 and so fails the lower limit. Fractions are
  // allowed: 12.5 passes, 100.5 doesn't.
  const share = numberOr(percent, 0);
  return share > 0 && share <= 100 ? null : 'topCut.percent must be greater than 0 and at most 100';
}

/**
 * The order puts the most basic error first, and only one is returned: a team of two with the
 * wrong hero rule isn't told about the structure until the rule is right.
 */
function teamSizeError({ teamSize, heroRule, structure }: UnknownRecord): string | null {
  if (teamSize === 1) return null;
  if (teamSize !== 2) return 'teamSize must be 1 or 2';
  if (heroRule !== 'single') return '2v2 teams (teamSize 2) require heroRule "single"';
  return structure === 'swiss' ? null : '2v2 Teams runs Swiss only';
}

function bringError({ bring, heroRule }: UnknownRecord): string | null {
  const bounds = ownValue(HERO_RULES, heroRule)?.bring;
  // Without a known hero rule there are no limits to compare with, and the `heroRule` check
  // reports that error already.
  if (!bounds || isWholeBetween(bring, bounds.min, bounds.max)) return null;
  // Limits 2 and 8 give "between 2 and 8", while 1 and 1 give just "1".
  const allowed = bounds.min === bounds.max ? bounds.min : `between ${bounds.min} and ${bounds.max}`;
  return `bring must be ${allowed} for heroRule "${heroRule}"`;
}

function banError({ ban, bring, heroRule }: UnknownRecord): string | null {
  const rule = ownValue(HERO_RULES, heroRule);
  if (!rule) return null;
  if (rule.ban === 'none') return ban === 0 ? null : `ban must be 0 for heroRule "${heroRule}"`;
  // At least one hero has to remain after the bans: with `bring` 3, bans of 1 and 2 pass and 3
  // fails. A missing `bring` counts as 0, so no ban can pass.
  const leavesOne = isWholeNumber(ban) && ban >= 1 && ban < numberOr(bring, 0);
  return leavesOne ? null : `ban must be at least 1 and less than bring for heroRule "${heroRule}"`;
}

function tiebreakersError(tiebreakers: unknown): string | null {
  // The empty list needs its own test, because `every` returns true for an empty array.
  if (!Array.isArray(tiebreakers) || tiebreakers.length === 0) return 'tiebreakers must be a non-empty array';
  const areKnown = tiebreakers.every((key) => isOneOf(TIEBREAKERS, key));
  return areKnown ? null : `tiebreakers may only contain ${TIEBREAKERS.join(', ')}`;
}
