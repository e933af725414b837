import { jpegFrame, jpegSize, type Size } from '#shared/lib/pictures';
import { Refusal } from './refusal';

/** A decoded picture takes memory for each pixel, and a file of a few bytes can claim any number of them. */
const MEGAPIXELS_MAX = 40;

/**
 * The formats that browsers can show: `start` matches the first bytes (one character each), `size` reads the
 * dimensions, `isWhole` tells whether the file is complete.
 */
const FORMATS = [
  {
    type: 'image/png',
    extension: 'png',
    start: /^\x89PNG\r\n/,
    size: (bytes: DataView): Size => [bytes.getUint32(16), bytes.getUint32(20)],
    isWhole: (bytes: Buffer) => bytes.includes('IEND'),
  },
  {
    type: 'image/jpeg',
    extension: 'jpg',
    start: /^\xff\xd8\xff/,
    size: jpegSize,
    // The EXIF thumbnail before the frame has an end marker of its own, and phones append videos to the image.
    isWhole: (bytes: Buffer) => bytes.includes('ffd9', jpegFrame(new DataView(bytes.buffer)), 'hex'),
  },
  {
    type: 'image/gif',
    extension: 'gif',
    start: /^GIF8[79]a/,
    size: gifSize,
    isWhole: (bytes: Buffer) => /;[\0\s]*$/.test(bytes.toString('latin1', bytes.length - 64)),
  },
  {
    type: 'image/webp',
    extension: 'webp',
    start: /^RIFF.{4}WEBP/s,
    size: webpSize,
    isWhole: (bytes: Buffer) => bytes.length >= 8 + bytes.readUInt32LE(4),
  },
] as const;

/** Browsers allocate the first frame even where it is larger than the size in the header. */
function gifSize(bytes: DataView): Size {
  const flags = bytes.getUint8(10);
  const colors = flags & 0x80 ? 2 << (flags & 7) : 0;
  let at = 13 + 3 * colors;
  while (bytes.getUint8(at) === 0x21) {
    for (at += 2; bytes.getUint8(at) > 0; ) at += 1 + bytes.getUint8(at);
    at++;
  }
  const along = (screen: number, start: number) =>
    Math.max(
      bytes.getUint16(screen, true),
      bytes.getUint16(at + start, true) + bytes.getUint16(at + start + 4, true),
    );
  return [along(6, 1), along(8, 3)];
}

/** WebP has three variants: lossy, lossless ("L") and extended ("X"). */
function webpSize(bytes: DataView): Size {
  const kind = String.fromCharCode(bytes.getUint8(15));
  if (kind === 'X') {
    return [1 + (bytes.getUint32(24, true) & 0xffffff), 1 + (bytes.getUint32(26, true) >>> 8)];
  }
  if (kind === 'L') {
    const bits = bytes.getUint32(21, true);
    return [1 + (bits & 0x3fff), 1 + ((bits >>> 14) & 0x3fff)];
  }
  return [bytes.getUint16(26, true) & 0x3fff, bytes.getUint16(28, true) & 0x3fff];
}

/**
 * Finds the format from the bytes, as the type that the sender declares can't be trusted. Refuses what browsers can't
 * show.
 */
export async function readPicture(file: File) {
  const bytes = new Uint8Array(await file.arrayBuffer());
  const start = String.fromCharCode(...bytes.subarray(0, 16));
  const format = FORMATS.find((one) => one.start.test(start));
  const pixels = format ? pixelsOf(format.size, bytes) : 0;
  if (!format || pixels === 0) throw new Refusal(415, 'Choose a PNG, JPEG, WebP or GIF picture.');
  if (pixels > MEGAPIXELS_MAX * 1e6) {
    throw new Refusal(413, `Choose a picture of at most ${MEGAPIXELS_MAX} megapixels.`);
  }
  if (!format.isWhole(Buffer.from(bytes.buffer))) {
    throw new Refusal(400, 'Part of this picture is missing. Download or save it again.');
  }
  return { type: format.type, extension: format.extension, bytes };
}

/** 0 when the file ends before its dimensions. */
function pixelsOf(size: (bytes: DataView) => Size, { buffer }: Uint8Array<ArrayBuffer>): number {
  try {
    const [width, height] = size(new DataView(buffer));
    return width * height;
  } catch {
    return 0;
  }
}
