/*
 * Checks readPicture with tiny files put together byte by byte. Each entry of HEADS makes a header
 * that claims a given side length, and one test runs all of them through the same four cases:
 * accepted, too many pixels, cut before the dimensions, and cut at the end.
 */
import { expect, test } from 'vitest';
import { readPicture } from './picture';
import { encodePng } from './png';

/** Joins hexadecimal strings and little-endian numbers of `length` bytes. */
const bytes = (...parts: (string | [value: number, length: number])[]) =>
  Buffer.concat(
    parts.map((part) => {
      if (typeof part === 'string') return Buffer.from(part.replaceAll(' ', ''), 'hex');
      const number = Buffer.alloc(part[1]);
      number.writeUIntLE(part[0], 0, part[1]);
      return number;
    }),
  );
/**
 * JPEG stores its sizes with the high byte first, while bytes writes the low one first. 300 is
 * 0x012c and becomes 0x2c01, which is written as 01 2c.
 */
const swapped = (value: number): [number, number] => [((value & 0xff) << 8) | (value >> 8), 2];
const webp = (...parts: Parameters<typeof bytes>) => {
  const file = bytes('52494646 00000000 57454250 565038', ...parts);
  // The RIFF header counts the bytes after its first eight, and readPicture compares that with the
  // real length.
  file.writeUInt32LE(file.length - 8, 4);
  return file;
};

/** Square pictures without image data: only the header and the end marker. */
const HEADS: Record<string, (side: number) => Buffer> = {
  png: (side) => {
    const head = encodePng(1, 1, () => [0, 0, 0]);
    // Width and height are overwritten in place, as a real picture of 16,000 pixels a side would
    // be slow to make.
    head.writeUInt32BE(side, 16);
    head.writeUInt32BE(side, 20);
    return head;
  },
  jpeg: (side) => bytes('ffd8 ffe0 0004 ffc0 ffff c2 0011 08', swapped(side), swapped(side), 'ffda ffd9'),
  'jpeg with a video behind it': (side) =>
    bytes('ffd8 ffe0 0004 ffc0 ffff c2 0011 08', swapped(side), swapped(side), 'ffda ffd9 ffda 0000'),
  gif: (side) => bytes('474946383961', [side, 2], [side, 2], '000000 2c', [0, 4], [side, 2], [side, 2], '3b'),
  'gif with a frame larger than itself': (side) =>
    bytes(
      '474946383961 0100 0100 800000 000000000000 21f904 00000000 00 2c',
      [0, 4],
      [side, 2],
      [side, 2],
      '3b',
    ),
  webp: (side) => webp('20 00000000 000000 9d012a', [side, 2], [side, 2]),
  'webp without losses': (side) => webp('4c 00000000 2f', [(side - 1) * 0x4001, 4]),
  'webp with more': (side) => webp('58 0a000000 00000000', [side - 1, 3], [side - 1, 3]),
};

test.each(Object.entries(HEADS))('%s', async (_, head) => {
  // The name stays me.png for all formats, so only the bytes can tell them apart.
  const read = (content: Buffer) => readPicture(new File([new Uint8Array(content)], 'me.png'));
  expect(await read(head(300))).toMatchObject({ bytes: new Uint8Array(head(300)) });
  // 16,000 × 16,000 is 256 megapixels.
  await expect(read(head(16_000))).rejects.toThrow('Choose a picture of at most 40 megapixels.');
  await expect(read(head(300).subarray(0, 16))).rejects.toThrow('Choose a PNG');
  // Eight bytes hold the end marker in some formats and reach into the dimensions in others, so
  // either message is right.
  await expect(read(head(300).subarray(0, -8))).rejects.toThrow(/^(Choose a PNG|Part of this picture)/);
});
