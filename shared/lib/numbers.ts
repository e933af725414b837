/** The value when it is a number to reckon with, else the fallback. */
export function numberOr<T>(value: unknown, fallback: T): number | T {
  return typeof value === 'number' && Number.isFinite(value) ? value : fallback;
}

export function finiteOrNull(value: unknown): number | null {
  return numberOr(value, null);
}

export function isWholeNumber(value: unknown): value is number {
  return Number.isInteger(value);
}

/** Whether the value is a whole number within the bounds, which count as within. */
export function isWholeBetween(value: unknown, min: number, max: number): value is number {
  return isWholeNumber(value) && value >= min && value <= max;
}

/** Rounds to one decimal place, halves upward. */
export function round1(value: number): number {
  return Math.round(value * 10) / 10;
}

/** A whole number with "," between groups of three digits. */
export function groupDigits(n: number): string {
  const digits = String(Math.trunc(Math.abs(n))).replace(/\B(?=(\d{3})+$)/g, ',');
  return n < 0 ? `-${digits}` : digits;
}
