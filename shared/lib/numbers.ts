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

export function clamp(value: number, min: number, max: number): number {
  return Math.min(Math.max(value, min), max);
}

/** Any number from `min` up to, but not including, `max`. */
export function randomBetween(min: number, max: number): number {
  return min + Math.random() * (max - min);
}

/**
 * What a calculation gives when it is done in decimals: 0.29 * 100 falls just short of 29 and 0.575 * 100 of 57.5,
 * and would lose a whole step when it is cut or rounded.
 */
export function asDecimal(value: number): number {
  return Number(value.toPrecision(14));
}

/** Rounds to a whole number or to so many decimal places, halves upward. */
export function roundTo(value: number, places = 0): number {
  const scale = 10 ** places;
  return Math.round(asDecimal(value * scale)) / scale;
}

export function round1(value: number): number {
  return roundTo(value, 1);
}

/** A whole number with "," between groups of three digits. */
export function groupDigits(n: number): string {
  const digits = String(Math.trunc(Math.abs(n))).replace(/\B(?=(\d{3})+$)/g, ',');
  return n < 0 ? `-${digits}` : digits;
}

/** A number as clocks and dates write it: "07". */
export function twoDigits(n: number): string {
  return String(n).padStart(2, '0');
}

/** "1st", "2nd", "3rd", "4th" … */
export function ordinalText(n: number): string {
  const isTeen = Math.trunc(n / 10) % 10 === 1;
  const suffix = isTeen ? 'th' : (['th', 'st', 'nd', 'rd'][n % 10] ?? 'th');
  return `${n}${suffix}`;
}
