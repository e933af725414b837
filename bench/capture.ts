/*
 * Measures how long a capture takes to be stored and how much it lengthens the frames of a page
 * that plays a video. Each round starts the application, lets the video run alone for a second and
 * reads its longest frame, then times one capture inside the page while a second watcher runs. The
 * result is the difference between both watchers, so the cost of the video itself drops out.
 */
import { setTimeout as wait } from 'node:timers/promises';
import type { Page } from 'playwright-core';
import type { DesktopBridge } from '#shared/bridge/protocol';
import { install } from '../e2e/application';
import { FRAME_MS, watchFrames } from './frames';
import type { Measurement } from './measurement';

const VIDEO_ALONE_MS = 1000;

declare const desktopBridge: DesktopBridge;

/** Fills the window with an animation, because the capture during a match also sees moving pictures. */
async function playVideo(page: Page): Promise<void> {
  await page.evaluate(async () => {
    const canvas = Object.assign(document.createElement('canvas'), { width: 1280, height: 720 });
    const context = canvas.getContext('2d');
    function draw(time: number) {
      if (context) context.fillStyle = `hsl(${time / 10} 80% 50%)`;
      context?.fillRect(0, 0, canvas.width, canvas.height);
      requestAnimationFrame(draw);
    }
    requestAnimationFrame(draw);
    const video = Object.assign(document.createElement('video'), { srcObject: canvas.captureStream(30) });
    video.style.cssText = 'position: fixed; inset: 0; width: 100%; height: 100%';
    document.body.append(video);
    await video.play();
  });
}

export const capture: Measurement = {
  name: 'A safety capture while a video plays',
  aims: {
    'stored after': { atMost: 250, unit: 'ms' },
    'added to the longest frame': { atMost: 2, unit: 'frames' },
  },

  async prepare({ origin }) {
    const quillmoor = install(origin);
    return async () => {
      const { page, quit } = await quillmoor.start();
      await playVideo(page);
      const longestAlone = await watchFrames(page);
      await wait(VIDEO_ALONE_MS);
      const alone = await longestAlone();
      // Starts again from zero, so that long frames from the time before the capture don't count
      // for it.
      const longestFrame = await watchFrames(page);
      const milliseconds = await page.evaluate(async () => {
        const begunAt = performance.now();
        const frame = await desktopBridge.capture.frame(crypto.randomUUID(), 'start');
        // A refused capture ends the measurement, because its time would look like a fast result.
        if (!frame.ok) throw new Error(frame.reason);
        return performance.now() - begunAt;
      });
      const captured = await longestFrame();
      await quit();
      // With 20 ms alone and 45 ms during the capture, 25 / 16.67 gives 1.5 added frames.
      return {
        'stored after': milliseconds,
        'added to the longest frame': (captured - alone) / FRAME_MS,
      };
    };
  },
};
