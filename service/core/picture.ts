import { jpegFrame, jpegSize, type Size } from '#shared/lib/pictures';
import { Refusal } from './refusal';

/** Drawing a picture takes as much memory as it has pixels, and a few bytes can stand for any number of them. */
const MEGAPIXELS_MAX = 40;

/**
 * What pages draw: how such a file begins, read as one character for each byte, where it says its size, and whether it is
 * there to its end.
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

/** Pages make room for a first frame that is larger than the picture says. */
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

/** There are plain ones, those without losses ("L"), and those with anything more ("X"). */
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

/** A picture that was handed in, for what it is: what its sender says of it is no proof. Refuses what no page can draw. */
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

/** 0 for a file that ends before it says. */
function pixelsOf(size: (bytes: DataView) => Size, { buffer }: Uint8Array<ArrayBuffer>): number {
  try {
    const [width, height] = size(new DataView(buffer));
    return width * height;
  } catch {
    return 0;
  }
}
