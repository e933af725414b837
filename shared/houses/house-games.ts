import type { HouseRow } from '#shared/api/houses';
import { TABLE } from '#shared/games/catalog';

/** The games for a House's profile, in the order of the catalog. */
export const HOUSE_GAMES = Object.entries(TABLE)
  .filter(([id]) => id !== 'OTHER')
  .map(([id, { label }]) => ({ id, label }));

export function houseGames({ games, gameType }: Pick<HouseRow, 'games' | 'gameType'>): readonly string[] {
  if (games.length > 0) return games;
  return gameType ? [gameType] : [];
}
