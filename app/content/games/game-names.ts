import { type GameCatalogEntry, TABLE } from '#shared/games/catalog';
import { GAME_TYPES, type GameType } from '#shared/games/game-types';
import { ownValue } from '#shared/lib/records';

function catalogColumn<K extends keyof GameCatalogEntry>(field: K) {
  const column = Object.fromEntries(GAME_TYPES.map((type) => [type, TABLE[type][field]]));
  return column as Readonly<Record<GameType, GameCatalogEntry[K]>>;
}

export const GAME_NAMES = catalogColumn('label');

export const GAME_SHORT_NAMES: Readonly<Record<GameType, string>> = {
  ...catalogColumn('shortLabel'),
  STAR_WARS_UNLIMITED: 'Star Wars',
};

/** The short name of the game, or its key if this version doesn't know it. */
export function gameShortName(game: string): string {
  return ownValue(GAME_SHORT_NAMES, game) ?? game;
}

/** The CSS value for each game's brand colour. */
export const GAME_COLOR_VARS = catalogColumn('brandVar');
