/*
 * Checks strict base64url decoding and the detection of JPEG data by its first bytes.
 */
import { expect, test } from 'vitest';
import { base64UrlDecode, bytesToHex, isJpeg } from './bytes';

// Padding, the "+" and "/" of plain base64, a line break and an impossible length of five
// characters all give null, while empty text is valid and gives no bytes.
test.each([
  { text: '', hex: '' },
  { text: 'AP8', hex: '00ff' },
  { text: '-_-_', hex: 'fbffbf' },
  { text: 'AA', hex: '00' },
  { text: 'AAAAA', hex: null },
  { text: 'AA==', hex: null },
  { text: '+/+/', hex: null },
  { text: 'AAAA\n', hex: null },
  { text: null, hex: null },
])('base64UrlDecode of $text', ({ text, hex }) => {
  const bytes = base64UrlDecode(text);
  expect(bytes && bytesToHex(bytes)).toBe(hex);
});

test('isJpeg requires the JPEG marker and further bytes', () => {
  expect(isJpeg(Uint8Array.of(0xff, 0xd8, 0xff, 0xe0))).toBe(true);
  expect(isJpeg(Uint8Array.of(0xff, 0xd8, 0xff))).toBe(false);
  expect(isJpeg(Uint8Array.of(0x89, 0x50, 0x4e, 0x47))).toBe(false);
  expect(isJpeg([0xff, 0xd8, 0xff, 0xe0])).toBe(false);
});
