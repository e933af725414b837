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

/** Whether the value is a whole number from `min` to `max`, both included. */
export function isWholeBetween(value: unknown, min: number, max: number): value is number {
  return isWholeNumber(value) && value >= min && value <= max;
}

export function clamp(value: number, min: number, max: number): number {
  return Math.min(Math.max(value, min), max);
}

/** A random number from `min` up to, but not including, `max`. */
export function randomBetween(min: number, max: number): number {
  return min + Math.random() * (max - min);
}

/**
 * Removes binary rounding errors: 0.29 * 100 is slightly below 29, and cutting or rounding it would lose a whole step.
 */
export function asDecimal(value: number): number {
  return Number(value.toPrecision(14));
}

/** Rounds half up to `places` decimal places. */
export function roundTo(value: number, places = 0): number {
  const scale = 10 ** places;
  return Math.round(asDecimal(value * scale)) / scale;
}

export function round1(value: number): number {
  return roundTo(value, 1);
}

/** A whole number with "," as the thousands separator. */
export function groupDigits(n: number): string {
  const digits = String(Math.trunc(Math.abs(n))).replace(/\B(?=(\d{3})+$)/g, ',');
  return n < 0 ? `-${digits}` : digits;
}

/** A number padded to two digits: "07". */
export function twoDigits(n: number): string {
  return String(n).padStart(2, '0');
}

/** "1st", "2nd", "3rd", "4th" … */
export function ordinalText(n: number): string {
  const isTeen = Math.trunc(n / 10) % 10 === 1;
  const suffix = isTeen ? 'th' : (['th', 'st', 'nd', 'rd'][n % 10] ?? 'th');
  return `${n}${suffix}`;
}
