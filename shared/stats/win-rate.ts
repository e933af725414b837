import { exactPctOf, wholePctOf } from './measures';

export interface WinLossCounts {
  /** Includes draws and unfinished games. */
  gamesPlayed: number;
  wins: number;
  losses: number;
}

export const NO_GAMES: Readonly<WinLossCounts> = { gamesPlayed: 0, wins: 0, losses: 0 };

/** Wins in percent of all games, rounded, or null without games. */
export function winRatePct({
  gamesPlayed,
  wins,
}: Pick<WinLossCounts, 'gamesPlayed' | 'wins'>): number | null {
  return gamesPlayed > 0 ? wholePctOf(wins, gamesPlayed) : null;
}

/** Converts a win rate from 0 to 1 to whole percent. Null if there were no games. */
export function pctOrNull(
  fraction: number | null | undefined,
  games: number | null | undefined,
): number | null {
  return fraction == null || games == null || games <= 0 ? null : wholePctOf(fraction, 1);
}

export type WinRateClass = 'good' | 'even' | 'bad';

export function winRateClass(wins: number, losses: number): WinRateClass {
  const games = wins + losses;
  if (games === 0) return 'even';
  const percent = exactPctOf(wins, games);
  if (percent >= 55) return 'good';
  return percent >= 45 ? 'even' : 'bad';
}
