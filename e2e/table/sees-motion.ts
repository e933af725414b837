import type { Locator } from 'playwright-core';
import { expect } from 'vitest';

const PICTURE_WITHIN_MS = 2000;

/** Waits until the video has shown three new frames. The element may be replaced between them. */
export async function seesMotion(video: Locator): Promise<void> {
  const seesPicture = () =>
    video.evaluate(
      (shown: HTMLVideoElement, ms) =>
        new Promise<boolean>((resolve) => {
          shown.requestVideoFrameCallback(() => resolve(true));
          setTimeout(resolve, ms, false);
        }),
      PICTURE_WITHIN_MS,
    );
  for (let pictures = 0; pictures < 3; pictures++) await expect.poll(seesPicture).toBe(true);
}
