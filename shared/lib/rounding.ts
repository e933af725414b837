/** Rounds to one decimal place, halves upward. */
export function roundToTenth(value: number): number {
  return Math.round(value * 10) / 10;
}
