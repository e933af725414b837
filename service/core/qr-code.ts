import { encode } from 'uqr';
import { type Color, encodePng } from './png';

const MODULE_PIXELS = 8;
const BLACK: Color = [0, 0, 0];
const WHITE: Color = [255, 255, 255];

/** A QR code of the text, as the data URL of a PNG picture. */
export function qrCode(text: string): string {
  // Scanners need a margin of four white modules to find the code on a dark background.
  const { data, size } = encode(text, { border: 4 });
  const png = encodePng(size * MODULE_PIXELS, size * MODULE_PIXELS, (x, y) =>
    data[Math.floor(y / MODULE_PIXELS)]?.[Math.floor(x / MODULE_PIXELS)] ? BLACK : WHITE,
  );
  return `data:image/png;base64,${png.toString('base64')}`;
}
