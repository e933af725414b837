/*
 * Checks the bounds that placeFor computes from a wanted content size. Each case builds a window
 * state with standing, varying only frame, work area and scale, and compares the whole result, so
 * an unexpected left or top also fails.
 */
import { expect, test } from 'vitest';
import { placeFor } from './window-placement';

const least = { width: 1024, height: 640 };
const fullHd = { width: 1920, height: 1080 };

/**
 * A window with 800×600 pixels of content and the given frame, on a screen with a bar at its top unless the work area
 * is 1080 pixels high.
 */
function standing(
  frame: { width: number; height: number },
  area: { width: number; height: number },
  scale = 1,
) {
  const content = { width: 800, height: 600 };
  const width = content.width + frame.width;
  const height = content.height + frame.height;
  return {
    bounds: { left: 101, top: 101, width, height, windowState: 'normal' as const },
    content,
    screen: {
      devicePixelRatio: scale,
      width: 1920,
      height: 1080,
      availLeft: 0,
      availTop: area.height === 1080 ? 0 : 30,
      availWidth: area.width,
      availHeight: area.height,
      isPrimary: true,
    },
  };
}
/**
 * A height difference above 8 counts as a real frame and is added to the content size.
 */
const told = { width: 16, height: 39 };
/**
 * Bounds equal content here, so placeFor reserves 40 pixels above and 8 on the other sides, unless
 * the work area fills the screen.
 */
const untold = { width: 0, height: 0 };

// With room to spare, top is 30 + round((1410 - 1119) / 2) = 176. Below the minimum, width is 1024
// + 16 = 1040, overflowing the 800 available.
test.each([
  ['room to spare', told, { width: 2560, height: 1410 }, { left: 312, top: 176, width: 1936, height: 1119 }],
  ['a smaller screen', told, { width: 1366, height: 738 }, { left: 0, top: 30, width: 1366, height: 738 }],
  [
    'a work area below the minimum size',
    told,
    { width: 800, height: 570 },
    { left: 0, top: 30, width: 1040, height: 679 },
  ],
  [
    'a frame that the browser does not report',
    untold,
    { width: 1920, height: 1050 },
    { left: 8, top: 70, width: 1904, height: 1002 },
  ],
  ['no frame at all', untold, fullHd, { left: 0, top: 0, ...fullHd }],
])('fits a window to the work area: %s', (_, frame, area, place) => {
  expect(placeFor(fullHd, standing(frame, area), { least, isFitted: true })).toEqual(place);
});

test('other windows get the wanted size at their position, which is moved to a whole pixel', () => {
  const area = { width: 1366, height: 738 };
  expect(placeFor(fullHd, standing(told, area), {})).toEqual({ width: 1936, height: 1119 });
  // A fractional scale rounds 101 up to 120, the next multiple of 20.
  const scaled = placeFor(fullHd, standing(told, area, 1.25), {});
  expect(scaled).toEqual({ width: 1936, height: 1119, left: 120, top: 120 });
});
