import { CYAN } from '#modules/kit/hex-backdrop/colors';
import { isHexColor } from '#shared/tokens/hex-color';

/** The accent of the banner around the canvas, which the backdrop takes up. */
export function bannerAccent(canvas: HTMLCanvasElement): string {
  const banner = canvas.closest('.qlmr-banner') ?? canvas.parentElement;
  if (!banner) return CYAN;
  const style = getComputedStyle(banner);
  const colors = ['--fx-accent', '--ac'].map((name) => style.getPropertyValue(name).trim());
  // Colours that are written another way can't be given an opacity.
  return colors.find((color) => isHexColor(color)) ?? CYAN;
}
