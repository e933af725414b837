/*
 * Holds the number of cards in each game's opening hand and the extra summary rows for resources
 * such as CP, ink or DON!!. A lookup starts at the game's entry and prefers an entry for the
 * format if there is one. Start values such as life aren't part of this table.
 */
import { CP_MAX, CP_START } from '#shared/dice-throne/combat-points';
import type { GameType } from '#shared/games/game-types';
import { perGame } from '#shared/games/per-game';
import { ownValue } from '#shared/lib/records';
import { type SummaryRow, summaryRow } from './summary-row';

/** What each player has at the start besides the start value. */
export interface OpeningHand {
  hand: number;
  extraRows: readonly SummaryRow[];
}

/**
 * An entry in `formats` replaces the game's entry as a whole; nothing is merged. It must therefore
 * repeat whatever stays the same.
 */
interface GameOpeningHand extends OpeningHand {
  /** Formats that differ from their game's usual start, by id. */
  formats?: Readonly<Record<string, OpeningHand>>;
}

/** A player loses at this much damage from a single commander. */
export const COMMANDER_DAMAGE_LOSS = 21;
export const DON_DECK_SIZE = 10;

/**
 * Shared by Magic's usual entry and its "commander" entry, which has to list the row again.
 */
const MANA = summaryRow('mana', 'Mana', 'From lands', 'None at the start');

export const OPENING_HAND = perGame<GameOpeningHand>(
  {
    DICE_THRONE: { hand: 4, extraRows: [summaryRow('cp', 'CP', `${CP_START} (max ${CP_MAX})`)] },
    MTG: {
      hand: 7,
      extraRows: [MANA],
      formats: {
        commander: {
          hand: 7,
          extraRows: [
            MANA,
            summaryRow(
              'commanderDamage',
              'Commander damage',
              `${COMMANDER_DAMAGE_LOSS} loses`,
              'From a single commander',
            ),
          ],
        },
      },
    },
    POKEMON_TCG: { hand: 7, extraRows: [] },
    LORCANA: { hand: 7, extraRows: [summaryRow('ink', 'Ink', '0', 'Build it from inkable cards')] },
    ONE_PIECE_TCG: { hand: 5, extraRows: [summaryRow('don', 'DON!! deck', `${DON_DECK_SIZE} cards`)] },
    STAR_WARS_UNLIMITED: {
      hand: 6,
      extraRows: [summaryRow('resources', 'Resources', 'Choose 2 cards to resource')],
    },
    YU_GI_OH: { hand: 5, extraRows: [] },
    RIFTBOUND: { hand: 4, extraRows: [] },
  },
  { hand: 0, extraRows: [] },
);

/**
 * For Magic, "commander" gives 7 cards with the mana and commander damage rows, while "standard"
 * has no entry of its own and gives 7 cards with the mana row alone.
 */
export function openingHandOf(gameType: GameType, formatId: string): OpeningHand {
  const game = OPENING_HAND[gameType];
  // This hands out the table's own entry for the game, so callers must not change the result.
  return ownValue(game.formats ?? {}, formatId) ?? game;
}
