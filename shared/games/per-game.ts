import { GAME_TYPES, type GameType } from './game-types';

/** Creates a table with an entry for every game. Games that aren't in `entries` get `fallback`. */
export function perGame<T>(
  entries: Readonly<Partial<Record<GameType, T>>>,
  fallback: T,
): Readonly<Record<GameType, T>> {
  const table = Object.fromEntries(GAME_TYPES.map((type) => [type, entries[type] ?? fallback]));
  return table as Record<GameType, T>;
}
