import { library } from '#modules/kit/frame/libraries';
import { type GameType, isGameType } from '#shared/games/game-types';
import { finiteOrNull } from '#shared/lib/numbers';
import { ownValue, recordOf } from '#shared/lib/records';
import { textOf } from '#shared/lib/texts';
import type { FormatPresetId } from '#shared/tournament/formats/format-config';
import * as prizes from '#shared/tournament/formats/prizes';

/** Formats, rules and limits that the host page has installed for tournaments. */

const formats = () => library('tournamentFormats');

export const formatPresets = () => Object.values(recordOf(formats().FORMAT_PRESETS_V2));
export const formatPreset = (id: FormatPresetId | string) =>
  ownValue(recordOf(formats().FORMAT_PRESETS_V2), id);
export const cardRuleNames = () => formats().CARD_RULES ?? [];
export const tiebreakerNames = () => formats().TIEBREAKERS ?? [];
export const maxPrizeRows = () => finiteOrNull(formats().MAX_PRIZE_ROWS) ?? prizes.MAX_PRIZE_ROWS;
export const maxPrizeLabel = () =>
  finiteOrNull(formats().MAX_PRIZE_LABEL_LENGTH) ?? prizes.MAX_PRIZE_LABEL_LENGTH;

/** The smallest and largest value of a custom number field, or null if the host has no limits. */
export function customNumberBounds(): { min: number; max: number } | null {
  const { CUSTOM_NUMBER_MIN, CUSTOM_NUMBER_MAX } = library('tournamentCustomFields');
  const [min, max] = [finiteOrNull(CUSTOM_NUMBER_MIN), finiteOrNull(CUSTOM_NUMBER_MAX)];
  return min === null || max === null ? null : { min, max };
}

export function gameTitle(type: GameType): string {
  return textOf(ownValue(recordOf(library('game').TABLE), type)?.label) || 'Tournament';
}

/** The games for which a tournament can be created, Dice Throne first. */
export function gameChoices(): { value: GameType; label: string }[] {
  const table = recordOf(library('game').TABLE);
  const others = Object.keys(table).filter(
    (type) => type !== 'DICE_THRONE' && isGameType(type),
  ) as GameType[];
  return [
    { value: 'DICE_THRONE', label: textOf(table.DICE_THRONE?.label) || 'Dice Throne' },
    ...others.flatMap((value) => {
      const label = textOf(table[value]?.label);
      return label ? [{ value, label }] : [];
    }),
  ];
}
