import type { HouseRow } from '#shared/api/houses';
import { TABLE } from '#shared/games/catalog';

/** The games that a house can list, in the catalog's order. */
export const HOUSE_GAMES = Object.entries(TABLE)
  .filter(([id]) => id !== 'OTHER')
  .map(([id, { label }]) => ({ id, label }));

export function houseGames({ games, gameType }: Pick<HouseRow, 'games' | 'gameType'>): readonly string[] {
  if (games.length > 0) return games;
  return gameType ? [gameType] : [];
}
