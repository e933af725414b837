/*
 * Checks that `fitContent` limits width and height independently, with and without an upper limit.
 */
import { expect, test } from 'vitest';
import { fitContent } from './fit-content';

const least = { width: 1024, height: 640 };

test.each([
  ['one that fits', { width: 1200, height: 700 }, { width: 1366, height: 738 }, { width: 1200, height: 700 }],
  [
    'one too large for the screen',
    { width: 1920, height: 1080 },
    { width: 1366, height: 738 },
    { width: 1366, height: 738 },
  ],
  ['one on a screen too small', { width: 1920, height: 1080 }, { width: 800, height: 560 }, least],
  ['one too small', { width: 300, height: 700 }, undefined, { width: 1024, height: 700 }],
])('%s', (_what, wanted, most, fitted) => {
  // On the small screen, the width is max(1024, min(800, 1920)) = 1024, so the least size wins.
  expect(fitContent(wanted, { least, most })).toEqual(fitted);
});
