/*
 * Works out which number a lobby starts from or plays towards in a game's format, and which other
 * values a lobby may choose instead. The tables are keyed by game type, while the default comes
 * from the format that `findFormat` returns. `startValueField` joins the two, and the default and
 * the casual range try that field first, then fall back to the format's own number or a wide
 * general range.
 */
import { type DeckStartKind, deckStartLabel } from '#shared/cards/deck-rules';
import { findFormat } from '#shared/formats/formats';
import type { GameType } from '#shared/games/game-types';
import { hasHeroes } from '#shared/games/has-heroes';
import { perGame } from '#shared/games/per-game';
import { sortedUnique } from '#shared/lib/lists';
import { ownValue } from '#shared/lib/records';

/** The label of each game's start value. */
export const START_VALUE_LABELS: Readonly<Record<GameType, string>> = {
  DICE_THRONE: 'Health',
  MTG: 'Life',
  POKEMON_TCG: 'Prizes',
  LORCANA: 'Lore',
  ONE_PIECE_TCG: 'Life',
  STAR_WARS_UNLIMITED: 'Base HP',
  YU_GI_OH: 'LP',
  RIFTBOUND: 'Points',
  ALPHA_STRIKE: 'Victory Points',
  HEAVY_GEAR_BLITZ: 'Victory Points',
  WARHAMMER_40K: 'Victory Points',
  STARCRAFT_TMG: 'Victory Points',
  STARGRAVE: 'Victory Points',
  STAR_WARS_LEGION: 'Victory Points',
  KAPOW: 'Health',
  MARVEL_DICE_MASTERS: 'Health',
  SUMMONER_WARS_2E: 'Health',
  SKULK_HOLLOW: 'Health',
  UNMATCHED: 'Health',
  OTHER: 'Points',
};

/** The start values that unranked lobbies offer in addition to the format's default. */
export const STARTING_HEALTH_PRESETS = perGame<readonly number[]>(
  {
    DICE_THRONE: [35, 50, 60],
    MTG: [20, 30, 40],
    POKEMON_TCG: [4, 6],
    LORCANA: [15, 20, 25],
    ONE_PIECE_TCG: [4, 5, 6],
    STAR_WARS_UNLIMITED: [25, 27, 28, 30],
    YU_GI_OH: [4000, 8000],
    RIFTBOUND: [6, 8, 10],
  },
  [],
);

/** The field with which a lobby changes the start value of its format. */
export interface StartValueField {
  /** Whether players start with the value or have to reach it. */
  key: 'startValue' | 'goal';
  label: string;
  min: number;
  max: number;
  default: number;
}

/**
 * Holds no default, because that differs by format and is added in `startValueField`. A game
 * without an entry here has no editable field.
 */
const EDITABLE_START_VALUES: Readonly<Record<string, Omit<StartValueField, 'default'>>> = {
  STAR_WARS_UNLIMITED: { key: 'startValue', label: 'Base HP', min: 20, max: 40 },
  ONE_PIECE_TCG: { key: 'startValue', label: 'Life', min: 1, max: 10 },
  RIFTBOUND: { key: 'goal', label: 'Victory score', min: 1, max: 30 },
};

/** The field, or null for games without an editable start value. */
export function startValueField(gameType: unknown, formatId: unknown): StartValueField | null {
  const format = findFormat(gameType, formatId);
  const field = ownValue(EDITABLE_START_VALUES, gameType);
  // Both lookups have to succeed: an unknown format gives null even for a game with an entry
  // above.
  return format && field ? { ...field, default: format.lifeDefault } : null;
}

const CASUAL_DICE_THRONE_HEALTH = { min: 20, max: 100 };
const CASUAL_START_VALUE = { min: 1, max: 20000 };

export function defaultStartingHealth(gameType: unknown, formatId: unknown): number {
  // The 0 is reached only when the format is unknown or has no default.
  return startValueField(gameType, formatId)?.default ?? findFormat(gameType, formatId)?.lifeDefault ?? 0;
}

export function startingHealthPresets(gameType: unknown, formatId: unknown): number[] {
  const format = findFormat(gameType, formatId);
  const presets = ownValue(STARTING_HEALTH_PRESETS, gameType) ?? [];
  // The format's default joins the presets, and a value in both appears once. For example, a
  // default of 11 turns Riftbound's 6, 8, 10 into 6, 8, 10, 11.
  return sortedUnique(format ? [...presets, format.lifeDefault] : presets);
}

export function casualStartValues(gameType: unknown, formatId: unknown): { min: number; max: number } {
  const anyValue = hasHeroes(gameType) ? CASUAL_DICE_THRONE_HEALTH : CASUAL_START_VALUE;
  // An editable game's own range wins, so Star Wars: Unlimited gets 20 to 40 instead of 1 to
  // 20000. The whole field is returned then, with its key, label and default besides the range.
  return startValueField(gameType, formatId) ?? anyValue;
}

export function deckStartSourceText(kind: DeckStartKind): string {
  return `From your deck's ${deckStartLabel(kind)}`;
}
