import { wholePctOf } from './measures';

export const TREND_DEFAULT_GAMES = 10;

export interface WinRatePoint {
  index: number;
  won: boolean;
  cumulativeWinRate: number;
}

/** The win rate after each of the last decided games with a hero. `games` must be newest first. */
export function cumulativeWinRateSeries(
  games: readonly { characterSlug: string; result: string }[],
  slug: string,
  n = TREND_DEFAULT_GAMES,
): WinRatePoint[] {
  const oldestFirst = games
    .filter(({ characterSlug, result }) => characterSlug === slug && (result === 'WIN' || result === 'LOSS'))
    .slice(0, n)
    .reverse();
  let wins = 0;
  return oldestFirst.map(({ result }, index) => {
    const won = result === 'WIN';
    if (won) wins += 1;
    return { index, won, cumulativeWinRate: wholePctOf(wins, index + 1) };
  });
}
