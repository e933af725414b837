import { asDecimal, numberOr, round1, roundTo } from '#shared/lib/numbers';

/** The fewest picks, games or bans with which a row competes for a highest rate: below, luck decides. */
export const STATS_MIN_SAMPLE = 3;

/** The time windows that statistics can be asked for. */
export const STATS_WINDOWS = ['7d', '30d', '90d', 'all'] as const;

export type StatsWindow = (typeof STATS_WINDOWS)[number];

/** A share in percent, to be compared or cut; 0 when there is nothing to have a share of. */
export function exactPctOf(part: unknown, whole: unknown): number {
  const total = numberOr(whole, 0);
  return total > 0 ? asDecimal((numberOr(part, 0) / total) * 100) : 0;
}

/** The same with one decimal place. */
export function pctOf(part: unknown, whole: unknown): number {
  return round1(exactPctOf(part, whole));
}

/** The same as it is written where a decimal place always stands: "50.0%". */
export function pctText(part: unknown, whole: unknown): string {
  return `${pctOf(part, whole).toFixed(1)}%`;
}

/** The same in whole percent. */
export function wholePctOf(part: unknown, whole: unknown): number {
  return roundTo(exactPctOf(part, whole));
}

/** The sum of the values that are numbers. */
export function sumOf(values: Iterable<unknown>): number {
  let sum = 0;
  for (const value of values) sum += numberOr(value, 0);
  return sum;
}

/** The first row with the greatest measure, or null when no row measures above 0. */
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
