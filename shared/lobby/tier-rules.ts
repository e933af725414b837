/*
 * Decides for each lobby setting whether it is locked, chosen from presets or free within a range.
 * `lobbySettingsConstraints` validates the match type and format, then merges two rule sets: one
 * that applies to every game, and one for choosing either heroes or decks. Both are tables with a
 * function per match type, called with the game and the format found. A setting that a game
 * doesn't have is null, so callers can tell it from a locked one.
 */
import { type DeckStartKind, deckStartKind } from '#shared/cards/deck-rules';
import type { GameFormat, MatchLength } from '#shared/formats/format-table';
import { findFormat, matchLengthsOf } from '#shared/formats/formats';
import { hasHeroes } from '#shared/games/has-heroes';
import { DECK_MODE_IDS, type DeckModeId } from './deck-modes';
import { DraftMode, dtFormatToDraftMode } from './draft-modes';
import { type DiceInputMethod, LobbyVisibility } from './lobby-settings';
import { type ChoiceConstraint, free, locked, type NumberConstraint, presets } from './setting-constraint';
import { casualStartValues, defaultStartingHealth, startingHealthPresets } from './start-values';
import { isLobbyTier, type LobbyTierId } from './tiers';
import { CASUAL_TIMERS, defaultTimer, type TimerUnit, timerPresets, timerUnitOf } from './timers';

interface CommonConstraints {
  startingHealth: NumberConstraint;
  /** The kind of card in the player's deck that determines the start value; null if the lobby sets it. */
  startFromDeck: DeckStartKind | null;
  timer: NumberConstraint;
  matchLength: ChoiceConstraint<MatchLength>;
  visibility: ChoiceConstraint<LobbyVisibility>;
}

/** Settings for the choice of heroes or decks. Null where a game doesn't have the setting. */
interface SelectionConstraints {
  selectionMode: ChoiceConstraint<DraftMode> | null;
  diceInputMethod: ChoiceConstraint<DiceInputMethod> | null;
  deckMode: ChoiceConstraint<DeckModeId> | null;
}

export interface LobbyConstraints extends CommonConstraints, SelectionConstraints {
  /**
   * Depends on the game alone, so it is added after the merge and isn't part of the rules per
   * match type.
   */
  timerUnit: TimerUnit;
}

/**
 * The full record makes the compiler demand a rule for each match type, so the lookup by a checked
 * tier finds a function.
 */
type TierRules<T> = Readonly<Record<LobbyTierId, (gameType: unknown, format: GameFormat) => T>>;

export const DT_SELECTION_MODES = [DraftMode.DRAFT, DraftMode.PICK, DraftMode.RANDOM] as const;
const DICE_INPUT_METHODS = ['cv', 'manual'] as const;
const VISIBILITIES = [LobbyVisibility.PUBLIC, LobbyVisibility.PRIVATE] as const;

const COMMON_RULES: TierRules<CommonConstraints> = {
  // The first match length of the format is the one that ranked play locks, so the order of that
  // list matters. `startFromDeck` can name a card while `startingHealth` still holds the format's
  // default.
  ranked: (gameType, format) => ({
    startingHealth: locked(defaultStartingHealth(gameType, format.id)),
    startFromDeck: deckStartKind(gameType),
    timer: locked(defaultTimer(gameType, format.id, 'ranked')),
    matchLength: locked(matchLengthsOf(format)[0]),
    visibility: locked(LobbyVisibility.PUBLIC),
  }),
  unranked: (gameType, format) => ({
    startingHealth: presets(startingHealthPresets(gameType, format.id)),
    startFromDeck: null,
    timer: presets(timerPresets(gameType, format.id)),
    matchLength: presets(matchLengthsOf(format)),
    visibility: presets(VISIBILITIES),
  }),
  // Only the start value and the timer become ranges; match length and visibility stay choices
  // from the same lists as in unranked lobbies.
  casual: (gameType, format) => ({
    startingHealth: free(casualStartValues(gameType, format.id)),
    startFromDeck: null,
    timer: free(CASUAL_TIMERS[timerUnitOf(gameType)]),
    matchLength: presets(matchLengthsOf(format)),
    visibility: presets(VISIBILITIES),
  }),
};

const HERO_RULES: TierRules<SelectionConstraints> = {
  ranked: (_, format) => ({
    selectionMode: heroSelectionOf(format),
    diceInputMethod: locked('cv'),
    deckMode: null,
  }),
  // The hero selection follows the format as in ranked play: 'select-hero' locks it to 'pick' here
  // too, while casual lobbies offer all three modes.
  unranked: (_, format) => ({
    selectionMode: heroSelectionOf(format),
    diceInputMethod: presets(DICE_INPUT_METHODS),
    deckMode: null,
  }),
  casual: () => ({
    selectionMode: presets(DT_SELECTION_MODES),
    diceInputMethod: presets(DICE_INPUT_METHODS),
    deckMode: null,
  }),
};

/**
 * Builds a rule that ignores game and format. The constraint is created once when the module
 * loads, and each call returns a new object around it.
 */
const deckRule = (deckMode: ChoiceConstraint<DeckModeId>) => () => ({
  selectionMode: null,
  diceInputMethod: null,
  deckMode,
});

const DECK_RULES: TierRules<SelectionConstraints> = {
  ranked: deckRule(locked('bring3ban1')),
  unranked: deckRule(presets(DECK_MODE_IDS)),
  casual: deckRule(presets(DECK_MODE_IDS)),
};

function heroSelectionOf(format: GameFormat): ChoiceConstraint<DraftMode> {
  const mode = dtFormatToDraftMode(format.id);
  // A format that stands for no draft mode leaves the choice open, even in ranked lobbies.
  return mode ? locked(mode) : presets(DT_SELECTION_MODES);
}

/**
 * The allowed values of each setting. Whether the match type can be played in this format at all is checked by
 * `isTierAllowed`.
 */
export function lobbySettingsConstraints(
  tier: unknown,
  gameType: unknown,
  formatId: unknown,
): LobbyConstraints | null {
  const format = findFormat(gameType, formatId);
  // The check comes before the tables are indexed with `tier`; an unknown tier would find no
  // function to call.
  if (!isLobbyTier(tier) || !format) return null;
  const selectionRules = hasHeroes(gameType) ? HERO_RULES : DECK_RULES;
  // The two rule sets share no setting, so neither spread overwrites the other.
  return {
    ...COMMON_RULES[tier](gameType, format),
    ...selectionRules[tier](gameType, format),
    timerUnit: timerUnitOf(gameType),
  };
}
