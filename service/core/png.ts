/*
 * Paints a picture pixel by pixel, deflates its rows and wraps them in the chunks of a PNG, all in
 * memory.
 */
import { crc32, deflateSync } from 'node:zlib';

/** Red, green and blue, each from 0 to 255. */
export type Color = readonly [number, number, number];

const SIGNATURE = Buffer.from('\x89PNG\r\n\x1a\n', 'latin1');
const EIGHT_BITS = 8;
const TRUE_COLOR = 2;

/**
 * The length counts the data alone, but the checksum covers the type as well.
 */
function chunk(type: string, data: Uint8Array): Buffer {
  const named = Buffer.concat([Buffer.from(type, 'latin1'), data]);
  const length = Buffer.alloc(4);
  length.writeUInt32BE(data.length);
  const checksum = Buffer.alloc(4);
  checksum.writeUInt32BE(crc32(named));
  return Buffer.concat([length, named, checksum]);
}

/** Encodes a PNG picture; `colorAt` returns the colour of each pixel. */
export function encodePng(width: number, height: number, colorAt: (x: number, y: number) => Color): Buffer {
  // Bytes 10 to 12 stay zero: deflate, the standard filters and no interlacing.
  const header = Buffer.alloc(13);
  header.writeUInt32BE(width);
  header.writeUInt32BE(height, 4);
  header.set([EIGHT_BITS, TRUE_COLOR], 8);
  const rows = Array.from({ length: height }, (_, y) => {
    const pixels = Array.from({ length: width }, (_, x) => colorAt(x, y));
    // A row starts with filter byte 0, for unfiltered, so 2 pixels take 1 + 2 * 3 = 7 bytes.
    return Buffer.from([0, ...pixels.flat()]);
  });
  return Buffer.concat([
    SIGNATURE,
    chunk('IHDR', header),
    chunk('IDAT', deflateSync(Buffer.concat(rows))),
    chunk('IEND', new Uint8Array()),
  ]);
}
