import { asDecimal, numberOr, round1, roundTo } from '#shared/lib/numbers';

/** Minimum number of picks, games or bans to compete for the highest rate. With fewer, the rate is mostly luck. */
export const STATS_MIN_SAMPLE = 3;

/** The periods for which statistics are available. */
export const STATS_WINDOWS = ['7d', '30d', '90d', 'all'] as const;

export type StatsWindow = (typeof STATS_WINDOWS)[number];

/** An unrounded percentage, for comparisons. 0 if the whole is 0. */
export function exactPctOf(part: unknown, whole: unknown): number {
  const total = numberOr(whole, 0);
  return total > 0 ? asDecimal((numberOr(part, 0) / total) * 100) : 0;
}

/** A percentage with one decimal place. */
export function pctOf(part: unknown, whole: unknown): number {
  return round1(exactPctOf(part, whole));
}

/** Always shows one decimal place: "50.0%". */
export function pctText(part: unknown, whole: unknown): string {
  return `${pctOf(part, whole).toFixed(1)}%`;
}

/** A percentage without decimal places. */
export function wholePctOf(part: unknown, whole: unknown): number {
  return roundTo(exactPctOf(part, whole));
}

/** Values that aren't numbers count as 0. */
export function sumOf(values: Iterable<unknown>): number {
  let sum = 0;
  for (const value of values) sum += numberOr(value, 0);
  return sum;
}

/** The first row with the highest value, or null if no value is positive. */
export function maxPositiveBy<T>(rows: readonly T[], measure: (row: T) => unknown): T | null {
  let best: T | null = null;
  let most = 0;
  for (const row of rows) {
    const amount = numberOr(measure(row), 0);
    if (amount > most) {
      best = row;
      most = amount;
    }
  }
  return best;
}
