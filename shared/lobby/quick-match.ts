/*
 * Turns a tier, game, format and style into the settings of a quick-match entry. `lobbyConfigFor`
 * first checks the style against the tier, then lets the style replace the format where it names
 * one, and only then checks that format. The defaults for the format come next, and the style's
 * settings are laid over them. Each failed check gives null instead of a substitute, unlike the
 * lobby defaults, which fall back to an allowed format.
 */
import { DT_FORMAT_BRING3BAN1, DT_FORMAT_SELECT_HERO } from '#shared/formats/format-table';
import { findFormat, matchLengthsOf } from '#shared/formats/formats';
import type { GameType } from '#shared/games/game-types';
import { hasHeroes } from '#shared/games/has-heroes';
import { isOneOf, ownValue } from '#shared/lib/records';
import { DraftMode } from './draft-modes';
import type { LobbySettings } from './lobby-settings';
import { isTierAllowed, OPEN_PLAYER_COUNT } from './open-lobbies';
import { defaultStartingHealth } from './start-values';
import { TeamMode } from './team-modes';
import { isLobbyTier, type LobbyTierId } from './tiers';
import { defaultTimer, STANDBY_TIMER_DURATION } from './timers';

/** In Dice Throne a style determines the format and the hero selection, in card games the deck mode. */
export const DT_SELECTION_STYLES = ['bring3ban1', 'select', 'random'] as const;

export type DtSelectionStyle = (typeof DT_SELECTION_STYLES)[number];

export const DT_SELECTION_STYLE_LABELS: Readonly<Record<DtSelectionStyle, string>> = {
  bring3ban1: 'Bring 3 Ban 1',
  select: 'Select 1',
  random: 'Random',
};

export const RANKED_BRING3BAN1_ONLY = 'Ranked is always Bring 3 Ban 1';

export type StyleSettings = Pick<LobbySettings, 'format' | 'selectionMode' | 'deckMode'>;

/**
 * "bring3ban1" and "random" share a format and differ only in the selection mode, so the format
 * alone doesn't tell which style was chosen.
 */
const HERO_STYLES: Readonly<Record<DtSelectionStyle, StyleSettings>> = {
  bring3ban1: { format: DT_FORMAT_BRING3BAN1, selectionMode: DraftMode.DRAFT },
  select: { format: DT_FORMAT_SELECT_HERO, selectionMode: DraftMode.PICK },
  random: { format: DT_FORMAT_BRING3BAN1, selectionMode: DraftMode.RANDOM },
};

export function isDtSelectionStyle(value: unknown): value is DtSelectionStyle {
  return isOneOf(DT_SELECTION_STYLES, value);
}

/**
 * Takes unknown values, so it can check raw input: an unknown tier or style is refused. Ranked
 * accepts one style, in card games too.
 */
export function isStyleAllowedForTier(tier: unknown, style: unknown): boolean {
  return isLobbyTier(tier) && isDtSelectionStyle(style) && (tier !== 'ranked' || style === 'bring3ban1');
}

/** The settings that the style stands for. */
export function styleSettingsPatch(gameType: GameType, style: DtSelectionStyle): StyleSettings {
  if (!hasHeroes(gameType)) return { deckMode: style };
  // The copy keeps callers from changing the shared table. A value outside the known styles would
  // get the settings of "bring3ban1".
  return { ...(ownValue(HERO_STYLES, style) ?? HERO_STYLES.bring3ban1) };
}

/**
 * Gives the defaults without checking whether the tier allows the format; the tier only affects
 * the timer. Null means that the game has no such format.
 */
export function defaultLobbyConfig(
  gameType: GameType,
  formatId: string,
  tier: LobbyTierId = 'unranked',
): LobbySettings | null {
  const format = findFormat(gameType, formatId);
  if (!format) return null;
  // A timer of 0 means off. The standby duration is stored in that case, so that turning the timer
  // on later doesn't start from 0.
  const timer = defaultTimer(gameType, formatId, tier);
  return {
    gameType,
    mode: TeamMode.DUEL,
    selectionMode: DraftMode.DRAFT,
    startingHealth: defaultStartingHealth(gameType, formatId),
    timerEnabled: timer > 0,
    timerDuration: timer || STANDBY_TIMER_DURATION,
    diceInputMethod: 'cv',
    maxPlayers: OPEN_PLAYER_COUNT,
    format: formatId,
    matchLength: matchLengthsOf(format)[0],
  };
}

/**
 * The settings of a quick-match entry, or null when the tier doesn't allow the format. Don't apply
 * `coerceLobbySettings` to them: it would turn unranked random heroes into a draft.
 */
export function lobbyConfigFor(
  tier: LobbyTierId,
  gameType: GameType,
  formatId: string,
  style: DtSelectionStyle,
): LobbySettings | null {
  if (!isStyleAllowedForTier(tier, style)) return null;
  const patch = styleSettingsPatch(gameType, style);
  // The format to check is the one that will be played: "select-hero" with the style "random"
  // becomes "bring3ban1". In card games the patch has no format, so the requested one stays.
  const format = patch.format ?? formatId;
  if (!isTierAllowed(tier, gameType, format)) return null;
  const config = defaultLobbyConfig(gameType, format, tier);
  // The patch must follow the defaults, whose selection mode is always draft; otherwise "random"
  // and "select" would be lost. The flag is derived from the tier here to keep the two in step.
  return config && { ...config, ...patch, tier, ranked: tier === 'ranked' };
}
