import type { Locator } from 'playwright-core';
import { watchFrames } from './frames';

const PIXELS_PER_FRAME = 150;
const FRAMES = 150;
export const SWIPE_PX = PIXELS_PER_FRAME * FRAMES;

/** Scrolls as a quick swipe does, and returns the longest frame meanwhile, in milliseconds. */
export async function swipe(box: Locator): Promise<number> {
  const longestFrame = await watchFrames(box.page());
  await box.evaluate(
    async (element, { frames, top }) => {
      for (let frame = 0; frame < frames; frame++) {
        element.scrollBy({ top, behavior: 'instant' });
        await new Promise(requestAnimationFrame);
      }
    },
    { frames: FRAMES, top: PIXELS_PER_FRAME },
  );
  return longestFrame();
}
