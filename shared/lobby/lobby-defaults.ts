/*
 * Builds the settings of a new lobby and adapts existing ones when the match type changes. A
 * format is settled first: the requested one if the tier allows it, else the first allowed one.
 * The base settings for that format are then overlaid with the caller's overrides and passed
 * through `coerceLobbySettings`. Null means that no format fits, so callers have to handle it. The
 * other functions supply format choices, labels and the tier from the same tables, and none of
 * them keeps state.
 */
import type { GameFormat } from '#shared/formats/format-table';
import {
  defaultFormat,
  findFormat,
  formatsFor,
  isRankedAllowed,
  matchLengthsOf,
} from '#shared/formats/formats';
import type { GameType } from '#shared/games/game-types';
import { hasHeroes } from '#shared/games/has-heroes';
import { coerceLobbySettings } from './coerce-settings';
import { DraftMode, dtFormatToDraftMode } from './draft-modes';
import type { LobbySettings } from './lobby-settings';
import { isLobbyShapeOpen, isTierAllowed, OPEN_PLAYER_COUNT } from './open-lobbies';
import { START_VALUE_LABELS, startValueField } from './start-values';
import { TeamMode } from './team-modes';
import { isLobbyTier, type LobbyTierId, RANKED_MIN_HEROES } from './tiers';
import { STANDBY_TIMER_DURATION } from './timers';

export function isDuelFormatOpen(gameType: GameType, formatId: string): boolean {
  return isLobbyShapeOpen(gameType, TeamMode.DUEL, OPEN_PLAYER_COUNT, formatId);
}

/**
 * Closed formats stay in the list with `open` set to false, so that a caller can still show them.
 */
export function formatOptions(gameType: GameType): { format: GameFormat; open: boolean }[] {
  return formatsFor(gameType).map((format) => ({ format, open: isDuelFormatOpen(gameType, format.id) }));
}

/** The requested format if it is for two players, else the game's default, else the first one for two players. */
export function openFormatFor(gameType: GameType, formatId?: string): GameFormat | null {
  // The lookups may find nothing, so the search below skips empty candidates. The same format can
  // occur twice, which doesn't matter because the first match wins.
  const candidates = [findFormat(gameType, formatId), defaultFormat(gameType), ...formatsFor(gameType)];
  return candidates.find((format) => format && isDuelFormatOpen(gameType, format.id)) ?? null;
}

/**
 * Settings for a game and format before any tier is considered. An unknown format doesn't fail:
 * another one is used, or the `format` key is left out and fixed start values apply.
 */
export function baseLobbySettings(gameType: GameType, formatId?: string): LobbySettings {
  const common = {
    gameType,
    mode: TeamMode.DUEL,
    maxPlayers: OPEN_PLAYER_COUNT,
    diceInputMethod: 'manual',
  } as const;
  if (hasHeroes(gameType)) {
    // Unlike the card games below, this doesn't check that the format is open for two players;
    // `defaultLobbySettings` passes one that it has already checked.
    const format = findFormat(gameType, formatId) ?? defaultFormat(gameType);
    return {
      ...common,
      selectionMode: DraftMode.DRAFT,
      startingHealth: format?.lifeDefault ?? 50,
      timerEnabled: false,
      timerDuration: STANDBY_TIMER_DURATION,
      ...(format && { format: format.id }),
    };
  }
  const format = openFormatFor(gameType, formatId);
  // A format without a default time gives 0, which also switches the timer off below.
  const timerDuration = format?.timerDefaultMins ?? 0;
  return {
    ...common,
    selectionMode: DraftMode.PICK,
    startingHealth: format?.lifeDefault ?? 20,
    timerEnabled: timerDuration > 0,
    timerDuration,
    ...(format && { format: format.id }),
    ranked: isRankedAllowed(gameType, format?.id, TeamMode.DUEL),
    matchLength: format ? matchLengthsOf(format)[0] : 'bo1',
    deckMode: 'select',
  };
}

/** The label of the field for the start value, and the value that it shows when none is set. */
export function startValueFieldSpec(
  gameType: GameType,
  formatId?: string,
): { label: string; fallback: number } {
  if (hasHeroes(gameType)) return { label: 'Starting HP', fallback: 50 };
  const format = findFormat(gameType, formatId);
  const fallback = format?.lifeDefault ?? 20;
  // An editable field brings its own label, such as "Victory score" for Riftbound's "duel". The
  // other games get theirs from the table of labels.
  const field = startValueField(gameType, formatId);
  if (field) return { label: field.label, fallback };
  const start = format ? START_VALUE_LABELS[gameType] : 'Life';
  // Games that count up play towards a goal: Lorcana's "core" gives "Lore goal", while Magic's
  // "standard" gives "Starting Life".
  return { label: format?.countUp ? `${start} goal` : `Starting ${start}`, fallback };
}

/**
 * "standard" comes before the game's own default wherever the game has a format with that id. The
 * result is undefined if it has neither.
 */
export function preferredFormatId(gameType: GameType): string | undefined {
  return (findFormat(gameType, 'standard') ?? defaultFormat(gameType))?.id;
}

export function firstAllowedFormat(tier: LobbyTierId, gameType: GameType): string | null {
  // The preferred id may be undefined; `isTierAllowed` refuses anything but text, so it needs no
  // check here.
  const candidates = [preferredFormatId(gameType), ...formatsFor(gameType).map(({ id }) => id)];
  return candidates.find((id) => isTierAllowed(tier, gameType, id)) ?? null;
}

/** The settings of a new lobby; null when the match type allows no format of the game. */
export function defaultLobbySettings(
  tier: LobbyTierId,
  gameType: GameType,
  formatId = preferredFormatId(gameType),
  overrides: LobbySettings = {},
): LobbySettings | null {
  // `isTierAllowed` also refuses formats that aren't for two players, so a format can be replaced
  // in unranked and casual too.
  const isAllowed = formatId !== undefined && isTierAllowed(tier, gameType, formatId);
  const chosen = isAllowed ? formatId : firstAllowedFormat(tier, gameType);
  if (chosen === null) return null;
  // Later entries win. The base always says draft for games with heroes, so the mode of the chosen
  // format has to replace it: "select-hero" gives "pick". Overrides come after both, and coercion
  // runs last so that it covers them as well.
  const settings = {
    ...baseLobbySettings(gameType, chosen),
    ...(hasHeroes(gameType) && { selectionMode: dtFormatToDraftMode(chosen) ?? DraftMode.DRAFT }),
    ...overrides,
  };
  return coerceLobbySettings(tier, gameType, chosen, settings);
}

/**
 * Adapts the settings to another match type. If that doesn't allow the format, they return to its defaults; null when
 * it allows no format of the game.
 */
export function settingsForTier(
  tier: LobbyTierId,
  gameType: GameType,
  settings: LobbySettings,
): LobbySettings | null {
  // Only the tier and the game are passed on in the fallback, so the old start value, timer and
  // other choices are dropped along with the format.
  const { format } = settings;
  return format !== undefined && isTierAllowed(tier, gameType, format)
    ? coerceLobbySettings(tier, gameType, format, settings)
    : defaultLobbySettings(tier, gameType);
}

/** The reason why the player can't enter ranked Dice Throne yet, or null. */
export function rankedHeroBlock(gameType: GameType, ownedHeroes: number): string | null {
  if (!hasHeroes(gameType) || ownedHeroes >= RANKED_MIN_HEROES) return null;
  return `Ranked needs ${RANKED_MIN_HEROES}+ owned heroes (you have ${ownedHeroes})`;
}

/**
 * Settings without a valid tier are judged by their ranked flag; if that is missing too, they
 * count as unranked.
 */
export function lobbySettingsTier({ tier, ranked }: LobbySettings): LobbyTierId {
  if (isLobbyTier(tier)) return tier;
  return ranked ? 'ranked' : 'unranked';
}
