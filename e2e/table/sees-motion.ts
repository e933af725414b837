import type { Locator } from 'playwright-core';

/** Waits until the video has shown some new pictures. */
export function seesMotion(video: Locator): Promise<void> {
  return video.evaluate(async (shown: HTMLVideoElement) => {
    for (let pictures = 0; pictures < 3; pictures++) {
      await new Promise((resolve) => shown.requestVideoFrameCallback(resolve));
    }
  });
}
