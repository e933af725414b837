import { GAME_TYPES, type GameType } from './game-types';

/** A table over all games in which those without an entry of their own share `fallback`. */
export function perGame<T>(
  entries: Readonly<Partial<Record<GameType, T>>>,
  fallback: T,
): Readonly<Record<GameType, T>> {
  const table = Object.fromEntries(GAME_TYPES.map((type) => [type, entries[type] ?? fallback]));
  return table as Record<GameType, T>;
}
