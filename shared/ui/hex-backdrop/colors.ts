import { COLOR_TOKENS } from '#shared/tokens/color-tokens';

export const MAGENTA = COLOR_TOKENS.magenta.value;
export const CYAN = COLOR_TOKENS.cyan.value;
export const GOLD = COLOR_TOKENS.gold.value;

/** A colour written as "#" and six digits, with an opacity. */
export function hexRgba(color: string, alpha: number): string {
  const [red, green, blue] = [1, 3, 5].map((start) => Number.parseInt(color.slice(start, start + 2), 16));
  return `rgba(${red},${green},${blue},${alpha})`;
}
