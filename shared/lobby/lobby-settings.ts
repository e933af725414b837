import type { MatchLength } from '#shared/formats/game-format';
import type { GameType } from '#shared/games/game-types';
import type { DraftMode } from '#shared/match/draft-modes';
import type { TeamMode } from '#shared/match/team-modes';
import type { DeckModeId } from './deck-modes';
import type { LobbyTierId } from './tiers';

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
