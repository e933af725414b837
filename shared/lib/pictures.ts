/** The image types that may be uploaded. */
export const PICTURE_TYPES = ['image/png', 'image/jpeg', 'image/webp', 'image/gif'] as const;

const startsWith = (bytes: Uint8Array, text: string, at = 0) =>
  [...text].every((letter, index) => bytes[at + index] === letter.charCodeAt(0));

/** The image type according to the first bytes, whatever the sender claims; "" for any other. */
export function sniffImageType(bytes: Uint8Array): '' | 'image/png' | 'image/jpeg' | 'image/webp' {
  if (bytes.length >= 8 && startsWith(bytes, '\x89PNG')) return 'image/png';
  if (startsWith(bytes, '\xff\xd8\xff')) return 'image/jpeg';
  return startsWith(bytes, 'RIFF') && startsWith(bytes, 'WEBP', 8) ? 'image/webp' : '';
}

export type Size = [width: number, height: number];

/** Where the frame header of the main image begins, behind its metadata. Throws when the file ends before. */
export function jpegFrame(bytes: DataView): number {
  for (let at = 2; ; ) {
    while (bytes.getUint8(at) !== 0xff) at++;
    while (bytes.getUint8(at) === 0xff) at++;
    const marker = bytes.getUint8(at++);
    const isFrame = marker >= 0xc0 && marker <= 0xcf && ![0xc4, 0xc8, 0xcc].includes(marker);
    if (isFrame) return at;
    const isAlone = marker <= 0x01 || (marker >= 0xd0 && marker <= 0xd7);
    if (!isAlone) at += Math.max(2, bytes.getUint16(at));
  }
}

/** As the frame header says it. Throws when the file ends before. */
export function jpegSize(bytes: DataView): Size {
  const at = jpegFrame(bytes);
  return [bytes.getUint16(at + 5), bytes.getUint16(at + 3)];
}
