import { expect, test } from 'vitest';
import { fallbackGradient } from './fallback-gradient';

// Calculated from published FNV-1a values: "" is 0x811c9dc5, "a" 0xe40c292c, "foobar" 0xbf9cf968.
test.each([
  ['', '#2FEF98 0%, #1FEAFF 55%'],
  ['a', '#FFD233 0%, #FF4FC1 55%'],
  ['foobar', '#FF4FC1 0%, #FF7A2E 55%'],
])('%j always has the colours %s', (text, colors) => {
  expect(fallbackGradient(text)).toBe(`linear-gradient(135deg, ${colors}, #0D1424 100%)`);
});
