/*
 * Gives the console the tournament rules, limits and labels of the host page, with a substitute
 * for each where the host has none. Functions are wrapped with `hostRule`, which pairs the lookup
 * of the host's version with a local fallback; constants are read by small functions that check
 * the value and supply a default. Callers therefore need not know whether a library is present.
 * Nothing is read while the module loads, only when a rule or value is asked for.
 */
import { library } from '#modules/kit/frame/libraries';
import type { EventWhenMode } from '#shared/events/event-when';
import { type GameType, isGameType } from '#shared/games/game-types';
import { hostRule } from '#shared/lib/host-rule';
import { finiteOrNull, numberOr } from '#shared/lib/numbers';
import { ownValue, recordOf } from '#shared/lib/records';
import { textOf, wordsOfKey } from '#shared/lib/texts';
import type { TimeZone } from '#shared/times/zones';
import type { FormatPresetId } from '#shared/tournament/formats/format-config';
import * as prizes from '#shared/tournament/formats/prizes';
import { legalHeroes as ownLegalHeroes } from '#shared/tournament/matches/legal-heroes';
import * as matchSteps from '#shared/tournament/matches/match-steps';

/** The rules of tournaments as the page's host has them, with what holds without them. */

const formats = () => library('tournamentFormats');
const clock = () => library('roundClock');
const standings = () => library('tournamentStandings');

export const defaultCardRules = hostRule(
  () => formats().defaultCardRules,
  () => [],
);
export const formatFieldLabel = hostRule(
  () => formats().formatFieldLabel,
  (_, value) => wordsOfKey(value),
);
/**
 * The fallback gets its label through `formatFieldLabel`, so a host that has only that rule still
 * names the structure. Any number of games other than 3 reads as "best of 1".
 */
export const formatSummarySentence = hostRule(
  () => formats().formatSummarySentence,
  ({ structure, gamesPerMatch }) =>
    `${formatFieldLabel('structure', structure)}, best of ${gamesPerMatch === 3 ? 3 : 1}.`,
);
export const formatPrizeList = hostRule(
  () => formats().formatPrizeList,
  () => '',
);
/**
 * Without the host's rule every configuration passes.
 */
export const validateFormatConfig = hostRule(
  () => formats().validateFormatConfig,
  () => ({ ok: true, errors: [] }),
);
/**
 * The fallback ignores the game and counts in turns: 5 stays 5, and a value that isn't a number
 * becomes 3.
 */
export const extraTurnsRuleFor = hostRule(
  () => clock().extraTurnsRuleFor,
  (_, extraTurns) => ({ kind: 'turns', n: numberOr(extraTurns, 3), unit: 'turns' }),
);
export const usesExtraTurnsNumber = hostRule(
  () => clock().usesExtraTurnsNumber,
  (gameType) => gameType !== 'DICE_THRONE',
);
export const tiebreakerShortLabel = hostRule(
  () => standings().tiebreakerShortLabel,
  (tiebreaker) => wordsOfKey(tiebreaker),
);
/**
 * Labels each tiebreaker through `tiebreakerShortLabel`, so the host's short labels still apply if
 * it has those.
 */
export const describeTiebreakersShort = hostRule(
  () => standings().describeTiebreakersShort,
  (tiebreakers) => tiebreakers.map(tiebreakerShortLabel),
);

// No match could be run without these.
const matchFlow = () => library('matchFlow');
/**
 * These three fall back to full implementations shared with the page, not to a placeholder value.
 */
export const legalHeroes = hostRule(() => matchFlow().legalHeroes, ownLegalHeroes);
export const phaseOf = hostRule(() => matchFlow().phaseOf, matchSteps.phaseOf);
export const whoseTurn = hostRule(() => matchFlow().whoseTurn, matchSteps.whoseTurn);

export const formatPresets = () => Object.values(recordOf(formats().FORMAT_PRESETS_V2));
export const formatPreset = (id: FormatPresetId | string) =>
  ownValue(recordOf(formats().FORMAT_PRESETS_V2), id);
export const cardRuleNames = () => formats().CARD_RULES ?? [];
export const tiebreakerNames = () => formats().TIEBREAKERS ?? [];
/**
 * The host's limit counts only if it is a finite number; otherwise the shared constant applies.
 */
export const maxPrizeRows = () => finiteOrNull(formats().MAX_PRIZE_ROWS) ?? prizes.MAX_PRIZE_ROWS;
export const maxPrizeLabel = () =>
  finiteOrNull(formats().MAX_PRIZE_LABEL_LENGTH) ?? prizes.MAX_PRIZE_LABEL_LENGTH;

/** Between which numbers a number field's value lies; null where the host says nothing of it. */
export function customNumberBounds(): { min: number; max: number } | null {
  const { CUSTOM_NUMBER_MIN, CUSTOM_NUMBER_MAX } = library('tournamentCustomFields');
  const [min, max] = [finiteOrNull(CUSTOM_NUMBER_MIN), finiteOrNull(CUSTOM_NUMBER_MAX)];
  // Both bounds are needed: if the host gives only a minimum, the result is null, not a range open
  // at one end.
  return min === null || max === null ? null : { min, max };
}

/** "Mon, Jan 5 · 7:00 PM"; "" for what is no instant, and without the host's clocks. */
export function whenText(instant: unknown, zone: TimeZone, mode: EventWhenMode): string {
  return textOf(library('events').formatEventWhen?.(instant, null, zone, mode));
}

export function gameTitle(type: GameType): string {
  // `||` also covers a label that is present but empty.
  return textOf(ownValue(recordOf(library('game').TABLE), type)?.label) || 'Tournament';
}

/** The games for which a tournament can be made. */
export function gameChoices(): { value: GameType; label: string }[] {
  const table = recordOf(library('game').TABLE);
  // The table's keys come from the host, so those that aren't known game types are dropped.
  // DICE_THRONE is left out here because it is added by hand below.
  const others = Object.keys(table).filter(
    (type) => type !== 'DICE_THRONE' && isGameType(type),
  ) as GameType[];
  // DICE_THRONE comes first and is offered even if the table is empty, so there is at least one
  // choice.
  return [
    { value: 'DICE_THRONE', label: textOf(table.DICE_THRONE?.label) || 'Dice Throne' },
    ...others.flatMap((value) => {
      // A game without a label is dropped, since its option would have no text.
      const label = textOf(table[value]?.label);
      return label ? [{ value, label }] : [];
    }),
  ];
}
