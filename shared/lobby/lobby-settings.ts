import type { MatchLength } from '#shared/formats/format-table';
import type { GameType } from '#shared/games/game-types';
import type { DeckModeId } from './deck-modes';
import type { DraftMode } from './draft-modes';
import type { TeamMode } from './team-modes';
import type { LobbyTierId } from './tiers';

export const LobbyVisibility = {
  PUBLIC: 'public',
  PRIVATE: 'private',
} as const;

export type LobbyVisibility = (typeof LobbyVisibility)[keyof typeof LobbyVisibility];

export const LOBBY_NAME_MAX = 40;

/** Dice read by the camera or entered by hand. */
export type DiceInputMethod = 'cv' | 'manual';

/** The settings of a lobby or a quick-match entry. Older lobbies lack some of them. */
export interface LobbySettings {
  gameType?: GameType;
  mode?: TeamMode;
  maxPlayers?: number;
  format?: string;
  tier?: LobbyTierId;
  /** True exactly when the tier is "ranked". */
  ranked?: boolean;
  /** The start value of the game, whatever the game calls it. */
  startingHealth?: number;
  timerEnabled?: boolean;
  /** In the game's own unit; keeps a value while the timer is off. */
  timerDuration?: number;
  matchLength?: MatchLength;
  selectionMode?: DraftMode;
  diceInputMethod?: DiceInputMethod;
  deckMode?: DeckModeId;
  /** The host's own hero. */
  characterSlug?: string;
}
