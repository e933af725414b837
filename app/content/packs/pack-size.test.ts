/*
 * Pins the edges of the size texts: 1023 is still given in bytes, while 1536 / 1024 = 1.5 becomes
 * "2 KB", as KB has no decimals.
 */
import { expect, test } from 'vitest';
import { formatBytes, packTotalSize } from './pack-size';

test.each([
  [0, '—'],
  [-5, '—'],
  [Number.NaN, '—'],
  [1023, '1023 B'],
  [1536, '2 KB'],
  [1_048_576, '1.0 MB'],
  [5_368_709_120, '5.00 GB'],
])('%d bytes are formatted as %s', (count, text) => {
  expect(formatBytes(count)).toBe(text);
});

test('a pack without pictures has the size of its archive', () => {
  expect([{ size: 4 }, { size: 4, imagesSize: 3 }, {}].map(packTotalSize)).toEqual([4, 7, 0]);
});
