import type { Page } from 'playwright-core';

export const FRAME_MS = 1000 / 60;

/** Starts to measure the frames of the page. The returned function returns the longest one so far, in milliseconds. */
export async function watchFrames(page: Page): Promise<() => Promise<number>> {
  const longest = await page.evaluateHandle(() => {
    let longest = 0;
    let last = performance.now();
    function measure() {
      const now = performance.now();
      longest = Math.max(longest, now - last);
      last = now;
      requestAnimationFrame(measure);
    }
    requestAnimationFrame(measure);
    return () => longest;
  });
  return () => longest.evaluate((read) => read());
}
