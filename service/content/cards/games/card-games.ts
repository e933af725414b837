/*
 * Gathers the card games under the names used in API paths and links each to its game type,
 * through which labels and rules links are found. The order of the entries is the order of the
 * games list in the API.
 */
import type { GameType } from '#shared/games/game-types';
import type { CardGame } from './card-game';
import { LORCANA } from './lorcana';
import { MAGIC } from './magic';
import { ONE_PIECE } from './one-piece';
import { POKEMON } from './pokemon';
import { RIFTBOUND } from './riftbound';
import { STAR_WARS } from './star-wars';
import { YUGIOH } from './yugioh';

/**
 * Adds the game type here, so the generators themselves don't depend on it.
 */
interface ServedGame extends CardGame {
  gameType: GameType;
}

/** The game's name in API paths → the game. */
export const CARD_GAMES: Readonly<Record<string, ServedGame>> = {
  mtg: { gameType: 'MTG', ...MAGIC },
  'pokemon-tcg': { gameType: 'POKEMON_TCG', ...POKEMON },
  lorcana: { gameType: 'LORCANA', ...LORCANA },
  yugioh: { gameType: 'YU_GI_OH', ...YUGIOH },
  onepiece: { gameType: 'ONE_PIECE_TCG', ...ONE_PIECE },
  swu: { gameType: 'STAR_WARS_UNLIMITED', ...STAR_WARS },
  riftbound: { gameType: 'RIFTBOUND', ...RIFTBOUND },
};
