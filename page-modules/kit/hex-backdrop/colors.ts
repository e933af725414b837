import { COLOR_TOKENS } from '#shared/tokens/color-tokens';

export const MAGENTA = COLOR_TOKENS.magenta.value;
export const CYAN = COLOR_TOKENS.cyan.value;
export const GOLD = COLOR_TOKENS.gold.value;

/** Cache of "r, g, b" by colour: every frame needs the same few colours hundreds of times. */
const CHANNELS = new Map<string, string>();

/** The CSS colour of "#" and six hexadecimal digits with an opacity. */
export function hexRgba(color: string, alpha: number): string {
  let channels = CHANNELS.get(color);
  if (channels === undefined) {
    channels = [1, 3, 5].map((start) => Number.parseInt(color.slice(start, start + 2), 16)).join();
    CHANNELS.set(color, channels);
  }
  return `rgba(${channels},${alpha})`;
}
