import { CYAN } from '#modules/kit/hex-backdrop/colors';
import { isHexColor } from '#shared/tokens/hex-color';

/** The accent colour of the banner that contains the canvas. */
export function bannerAccent(canvas: HTMLCanvasElement): string {
  const banner = canvas.closest('.qlmr-banner') ?? canvas.parentElement;
  if (!banner) return CYAN;
  const style = getComputedStyle(banner);
  const colors = ['--fx-accent', '--ac'].map((name) => style.getPropertyValue(name).trim());
  // The backdrop adds an opacity to the colour, which only works for hex colours.
  return colors.find((color) => isHexColor(color)) ?? CYAN;
}
