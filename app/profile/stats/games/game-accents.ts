import type { GameType } from '#shared/games/game-types';
import { HUES } from '../../../content/heroes/hues';

const GAME_STAT_ACCENTS: Readonly<Partial<Record<GameType, string>>> = {
  DICE_THRONE: HUES.orange,
  POKEMON_TCG: HUES.yellow,
  MTG: HUES.purple,
  YU_GI_OH: 'var(--magenta)',
  ONE_PIECE_TCG: HUES.red,
  STAR_WARS_UNLIMITED: HUES.green,
};

/** The text colour of a game's name. */
export const gameAccent = (game: GameType): string => GAME_STAT_ACCENTS[game] ?? HUES.cyan;

/** The glow of the game's tile when it is hovered. */
export const gameGlow = (game: GameType): string => (game === 'MTG' ? HUES.cyan : gameAccent(game));
