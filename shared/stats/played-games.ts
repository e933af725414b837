/*
 * Reads play counts from loosely typed statistics, to choose one main game or to drop the games
 * without plays.
 */
import { PLAYABLE_GAME_TYPES, type PlayableGameType } from '#shared/games/game-types';
import { numberOr } from '#shared/lib/numbers';
import { isOneOf, isRecord } from '#shared/lib/records';
import { maxPositiveBy } from './measures';

/**
 * Malformed statistics count as 0 games, so both exports accept them without throwing.
 */
function gamesPlayedIn(stats: unknown): number {
  return isRecord(stats) ? numberOr(stats.gamesPlayed, 0) : 0;
}

/** The main game of a profile: the player's choice, or the most played one. */
export function mainGameOf(explicit: unknown, byGame: unknown): PlayableGameType {
  if (isOneOf(PLAYABLE_GAME_TYPES, explicit)) return explicit;
  const stats = isRecord(byGame) ? byGame : {};
  // Ties go to the earlier entry of `PLAYABLE_GAME_TYPES`; the fallback applies when no count is
  // positive.
  return maxPositiveBy(PLAYABLE_GAME_TYPES, (gameType) => gamesPlayedIn(stats[gameType])) ?? 'DICE_THRONE';
}

export function playedGamesOnly<S>(
  byGame: Readonly<Record<string, S>> | null | undefined,
): Record<string, S> {
  return Object.fromEntries(Object.entries(byGame ?? {}).filter(([, stats]) => gamesPlayedIn(stats) > 0));
}
