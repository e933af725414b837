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
