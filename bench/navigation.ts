import type { Page } from 'playwright-core';
import { IMAGE_PACK_ID } from '#shared/packs/pack-ids';
import { install } from '../e2e/application';
import { accountOf, heroesCome, LOADING, signIn, visit } from '../e2e/pages';
import { patience } from '../e2e/patience.mjs';
import type { Measurement } from './measurement';
import { SCREENS_BY_PLAYER } from './screens';

/**
 * Clicks a link to a screen with another heading, or with none while it asks the service, and waits until all of it is
 * there. The browser tells by how much the page's own work on a frame went over 50 ms. Without a graphics card most long
 * frames are spent waiting for the last one to be painted.
 */
function clickLink(page: Page, path: string): Promise<{ drawnAfter: number; longestFrame: number }> {
  return page.evaluate(
    async ({ path, limit, loading }) => {
      const heading = () => document.querySelector('main h1')?.textContent;
      const isEmpty = () => !document.querySelector('main')?.textContent;
      const isLoading = () => Boolean(document.querySelector('main')?.querySelector(loading));
      const before = heading();
      await new Promise((resolve) => requestIdleCallback(resolve, { timeout: limit }));

      const clickedAt = performance.now();
      let longestFrame = 0;
      const longFrames = new PerformanceObserver((frames) => {
        for (const frame of frames.getEntries()) {
          if ('blockingDuration' in frame)
            longestFrame = Math.max(longestFrame, 50 + Number(frame.blockingDuration));
        }
      });
      longFrames.observe({ type: 'long-animation-frame' });
      async function nextFrame() {
        await new Promise(requestAnimationFrame);
        if (performance.now() - clickedAt > limit) throw new Error(`${path} is still loading`);
      }
      // As the client's links do; by itself the browser would look for a place of that name in the page first.
      history.pushState(null, '', `#${path}`);
      window.dispatchEvent(new PopStateEvent('popstate'));
      do await nextFrame();
      while (isEmpty() || heading() === before);
      // What waits in line comes after the painting of the frame.
      await new Promise((resolve) => setTimeout(resolve));
      const drawnAfter = performance.now() - clickedAt;
      do await nextFrame();
      while (isLoading());
      // The last of it is painted after the frame that it came in, and counted after that.
      await nextFrame();
      await new Promise((resolve) => setTimeout(resolve));
      longFrames.disconnect();
      return { drawnAfter, longestFrame };
    },
    { path, limit: patience(), loading: LOADING },
  );
}

export const navigation: Measurement = {
  name: 'A click to the next screen, for every screen',
  rounds: 3,
  aims: {
    'drawn after': { atMost: 100, unit: 'ms' },
    'longest frame': { atMost: 50, unit: 'ms' },
  },

  async prepare({ origin }) {
    const players = Object.entries(SCREENS_BY_PLAYER).map(([name, paths]) => ({
      name,
      paths,
      quillmoor: install(origin, [IMAGE_PACK_ID]),
    }));
    for (const { name, quillmoor } of players) {
      const { page, quit } = await quillmoor.start();
      await signIn(page, name);
      await heroesCome(page);
      await quit();
    }

    return async () => {
      const drawnAfter: Record<string, number> = {};
      const longestFrame: Record<string, number> = {};
      for (const { name, paths, quillmoor } of players) {
        const { page, quit } = await quillmoor.start();
        await accountOf(page, name).waitFor();
        for (const path of paths) {
          if (path === '/') await visit(page, '/settings', 'SETTINGS');
          else await visit(page, '/', 'PULL UP A CHAIR. OWN THE TABLE.');
          const click = await clickLink(page, path);
          drawnAfter[path] = click.drawnAfter;
          longestFrame[path] = click.longestFrame;
        }
        await quit();
      }
      return { 'drawn after': drawnAfter, 'longest frame': longestFrame };
    };
  },
};
