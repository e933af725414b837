import { cardFieldText } from './card-fields';

const LIGHT_INK = '#FFFFFF';
const DARK_INK = '#1B1F2A';
/** Luminance of the dark ink, plus the 0.05 that the formula for contrast ratios adds. */
const DARK_INK_LUMINANCE = 0.062;

/** Converts a colour channel (0 to 255) from sRGB to linear light. */
function linearLight(channel: number): number {
  const share = channel / 255;
  return share <= 0.03928 ? share / 12.92 : ((share + 0.055) / 1.055) ** 2.4;
}

/** The text colour with the better contrast on a background written as #RRGGBB. */
export function inkForBackground(background: unknown): string {
  const digits = /^#([0-9a-f]{6})$/i.exec(cardFieldText(background))?.[1];
  if (!digits) return DARK_INK;
  const rgb = Number.parseInt(digits, 16);
  const luminance =
    0.2126 * linearLight(rgb >> 16) +
    0.7152 * linearLight((rgb >> 8) & 255) +
    0.0722 * linearLight(rgb & 255) +
    0.05;
  return 1.05 / luminance >= luminance / DARK_INK_LUMINANCE ? LIGHT_INK : DARK_INK;
}
