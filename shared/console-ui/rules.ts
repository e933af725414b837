/*
 * Gives the console its tournament rules, names and limits, taking what the page's host has
 * installed before what this program brings itself. Functions go through rule, which chooses at
 * each call; constants are read by small functions for the same reason. Presets, number bounds,
 * times and the table of games come from the host alone, so their readers must cope with a missing
 * value or a plain text in its place.
 */
import type * as eventTimes from '#shared/events/event-when';
import { type GameType, isGameType } from '#shared/games/game-types';
import { finiteOrNull } from '#shared/lib/numbers';
import { ownValue, recordOf } from '#shared/lib/records';
import { textOf } from '#shared/lib/texts';
import type { TimeZone } from '#shared/times/zones';
import * as extraTurns from '#shared/tournament/clock/extra-turns';
import * as cardRules from '#shared/tournament/formats/card-rules';
import type { FormatPresetId } from '#shared/tournament/formats/format-config';
import { TIEBREAKERS } from '#shared/tournament/formats/format-config';
import * as formatTexts from '#shared/tournament/formats/format-texts';
import { validateFormatConfig as ownValidation } from '#shared/tournament/formats/format-validation';
import * as prizes from '#shared/tournament/formats/prizes';
import { legalHeroes as ownLegalHeroes } from '#shared/tournament/matches/legal-heroes';
import * as matchSteps from '#shared/tournament/matches/match-steps';
import * as tiebreakers from '#shared/tournament/standings/tiebreaker-texts';
import { library } from '#shared/ui/page-module/libraries';

/** The rules of tournaments as the page's host has them, looked up at each use. Most of our own hold in their place. */
function rule<Rule extends (...args: never[]) => unknown>(own: Rule, find: () => Rule | undefined): Rule {
  return ((...args) => {
    // The lookup belongs inside the returned function: done outside, it would fix the choice when
    // this module loads, and a library installed later would go unused.
    const installed = find();
    // Anything but a function under that name counts as not installed. The choice is made before
    // the call, so an error thrown by the host's function reaches the caller and doesn't lead to
    // our own.
    return (typeof installed === 'function' ? installed : own)(...args);
  }) as Rule;
}

/**
 * These are functions too, so that importing this module asks for no library yet.
 */
const formats = () => library('tournamentFormats');
const clock = () => library('roundClock');
const standings = () => library('tournamentStandings');

export const defaultCardRules = rule(cardRules.defaultCardRules, () => formats().defaultCardRules);
export const formatFieldLabel = rule(formatTexts.formatFieldLabel, () => formats().formatFieldLabel);
export const formatSummarySentence = rule(
  formatTexts.formatSummarySentence,
  () => formats().formatSummarySentence,
);
export const formatPrizeList = rule(prizes.formatPrizeList, () => formats().formatPrizeList);
export const validateFormatConfig = rule(ownValidation, () => formats().validateFormatConfig);
export const extraTurnsRuleFor = rule(extraTurns.extraTurnsRuleFor, () => clock().extraTurnsRuleFor);
export const usesExtraTurnsNumber = rule(extraTurns.usesExtraTurnsNumber, () => clock().usesExtraTurnsNumber);
export const tiebreakerShortLabel = rule(
  tiebreakers.tiebreakerShortLabel,
  () => standings().tiebreakerShortLabel,
);
export const describeTiebreakersShort = rule(
  tiebreakers.describeTiebreakersShort,
  () => standings().describeTiebreakersShort,
);
const matchFlow = () => library('matchFlow');
export const legalHeroes = rule(ownLegalHeroes, () => matchFlow().legalHeroes);
export const phaseOf = rule(matchSteps.phaseOf, () => matchFlow().phaseOf);
export const whoseTurn = rule(matchSteps.whoseTurn, () => matchFlow().whoseTurn);

export const formatPresets = () => Object.values(recordOf(formats().FORMAT_PRESETS_V2));
export const formatPreset = (id: FormatPresetId | string) =>
  ownValue(recordOf(formats().FORMAT_PRESETS_V2), id);
/**
 * Only null or undefined brings in our own names; an empty list from the host stands.
 */
export const cardRuleNames = () => formats().CARD_RULES ?? cardRules.CARD_RULES;
export const tiebreakerNames = () => formats().TIEBREAKERS ?? TIEBREAKERS;
/**
 * With ?? a host's limit of 0 is kept, where || would put our own in its place.
 */
export const maxPrizeRows = () => finiteOrNull(formats().MAX_PRIZE_ROWS) ?? prizes.MAX_PRIZE_ROWS;
export const maxPrizeLabel = () =>
  finiteOrNull(formats().MAX_PRIZE_LABEL_LENGTH) ?? prizes.MAX_PRIZE_LABEL_LENGTH;

/** Between which numbers a number field's value lies; null where the host says nothing of it. */
export function customNumberBounds(): { min: number; max: number } | null {
  const { CUSTOM_NUMBER_MIN, CUSTOM_NUMBER_MAX } = library('tournamentCustomFields');
  const [min, max] = [finiteOrNull(CUSTOM_NUMBER_MIN), finiteOrNull(CUSTOM_NUMBER_MAX)];
  // Half a range is no range: a minimum of 0 without a maximum gives null. Comparing with null
  // keeps 0 valid as either end.
  return min === null || max === null ? null : { min, max };
}

/** "Mon, Jan 5 · 7:00 PM"; "" for what is no instant, and without the host's clocks. */
export function whenText(instant: unknown, zone: TimeZone, mode: eventTimes.EventWhenMode): string {
  return textOf(library('events').formatEventWhen?.(instant, null, zone, mode));
}

export function gameTitle(type: GameType): string {
  // An empty label is as good as none here, hence || and not ??.
  return textOf(ownValue(recordOf(library('game').TABLE), type)?.label) || 'Tournament';
}

/** The games for which a tournament can be made. */
export function gameChoices(): { value: GameType; label: string }[] {
  const table = recordOf(library('game').TABLE);
  // DICE_THRONE is left out because it is put first below, whatever its place in the table. Keys
  // that aren't game types are dropped, which is what makes the cast hold.
  const others = Object.keys(table).filter(
    (type) => type !== 'DICE_THRONE' && isGameType(type),
  ) as GameType[];
  // The first choice is there even without a table from the host, so the list is never empty.
  return [
    { value: 'DICE_THRONE', label: textOf(table.DICE_THRONE?.label) || 'Dice Throne' },
    ...others.flatMap((value) => {
      // Another game without a label isn't offered, as there would be nothing to show for it.
      const label = textOf(table[value]?.label);
      return label ? [{ value, label }] : [];
    }),
  ];
}
