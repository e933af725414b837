import { listOf } from '#shared/lib/lists';
import { exactPctOf } from './measures';
import { type WinLossCounts, winRatePct } from './win-rate';

export const MASTERY_MIN_GAMES = 10;
export const MASTERY_MIN_WIN_PCT = 55;

function isWellPlayed({ gamesPlayed }: WinLossCounts): boolean {
  return gamesPlayed >= MASTERY_MIN_GAMES;
}

/** Draws and unfinished games count as games played, but not for the win rate. */
export function isMastered(hero: WinLossCounts): boolean {
  const decided = hero.wins + hero.losses;
  return isWellPlayed(hero) && exactPctOf(hero.wins, decided) >= MASTERY_MIN_WIN_PCT;
}

/** The number of heroes that the player has played and mastered, and the best win rate with one of them. */
export function masteryCounts(heroStats: readonly WinLossCounts[] | null | undefined) {
  const heroes = listOf(heroStats);
  const winRates = heroes
    .filter(isWellPlayed)
    .map(winRatePct)
    .filter((rate) => rate !== null);
  return {
    played: heroes.length,
    topWinRate: winRates.length > 0 ? Math.max(...winRates) : null,
    mastered: heroes.filter(isMastered).length,
  };
}
