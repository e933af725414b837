import { GAME_TYPES } from '#shared/games/game-types';
import { MINUTE_MS } from '#shared/lib/dates';
import { flag, forgiving, number, oneOf, optional, type Read, record, text } from '#shared/lib/reading';
import { DECK_MODE_IDS } from './deck-modes';
import { DraftMode } from './draft-modes';
import { TeamMode } from './team-modes';
import { LOBBY_TIER_IDS } from './tiers';

export const LobbyVisibility = {
  PUBLIC: 'public',
  PRIVATE: 'private',
} as const;

export type LobbyVisibility = (typeof LobbyVisibility)[keyof typeof LobbyVisibility];

export const LOBBY_NAME_MAX = 40;

/** How long a lobby stays open for a player who has left it, for example to set up their cameras. */
export const LOBBY_KEPT_MS = 10 * MINUTE_MS;

export const MATCH_LENGTHS = ['bo1', 'bo3'] as const;

/** Dice are read by the camera ("cv") or entered by hand. */
const DICE_INPUT_METHODS = ['cv', 'manual'] as const;

export type DiceInputMethod = (typeof DICE_INPUT_METHODS)[number];

/** The settings of a lobby or a quick-match entry. Older lobbies lack some of them. */
export const LobbySettings = record({
  /** Read an unknown game as OTHER: the default would apply the rules of a different game. */
  gameType: optional(forgiving(oneOf(GAME_TYPES, 'OTHER'))),
  mode: optional(oneOf(Object.values(TeamMode))),
  maxPlayers: optional(number),
  format: optional(text),
  tier: optional(oneOf(LOBBY_TIER_IDS)),
  /** True if and only if the tier is "ranked". */
  ranked: optional(flag),
  /** The start value of every game, also where it is called life, lore or points. */
  startingHealth: optional(number),
  timerEnabled: optional(flag),
  /** In the unit of the game, see `timerUnitOf`. Keeps its value while the timer is off. */
  timerDuration: optional(number),
  matchLength: optional(oneOf(MATCH_LENGTHS)),
  selectionMode: optional(oneOf(Object.values(DraftMode))),
  diceInputMethod: optional(oneOf(DICE_INPUT_METHODS)),
  deckMode: optional(oneOf(DECK_MODE_IDS)),
  /** The hero for all players, if the host has chosen one. */
  characterSlug: optional(text),
  /** Used by formats with commander damage, where it is on by default. */
  commanderDamage: optional(flag),
  /** Only set by old lobbies, which have no format. */
  startingPrizes: optional(number),
  benchSize: optional(number),
  mtgFormat: optional(text),
  loreGoal: optional(number),
  startingLP: optional(number),
  yugiohFormat: optional(text),
});
export type LobbySettings = Read<typeof LobbySettings>;
