import type { Page } from 'playwright-core';
import { IMAGE_PACK_ID } from '#shared/packs/pack-ids';
import { install } from '../e2e/application';
import { accountOf, heroesCome, LOADING, signIn, visit } from '../e2e/pages';
import { patience } from '../e2e/patience.mjs';
import type { Measurement } from './measurement';
import { SCREENS_BY_PLAYER } from './screens';

/**
 * Clicks a link to another screen and waits until it has loaded completely. `longestFrame` comes from the browser's
 * long animation frames: how much the page's own work in a frame exceeded 50 ms. The full length of a frame would be
 * misleading, since without a GPU most of it is spent waiting for the previous frame to be painted.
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
      // Navigates like the router's links. Setting `location.hash` would make the browser look for an element with that
      // id first.
      history.pushState(null, '', `#${path}`);
      window.dispatchEvent(new PopStateEvent('popstate'));
      do await nextFrame();
      while (isEmpty() || heading() === before);
      // A timeout runs after the frame has been painted.
      await new Promise((resolve) => setTimeout(resolve));
      const drawnAfter = performance.now() - clickedAt;
      do await nextFrame();
      while (isLoading());
      // The last frame is painted after this callback, and reported only after that.
      await nextFrame();
      await new Promise((resolve) => setTimeout(resolve));
      longFrames.disconnect();
      return { drawnAfter, longestFrame };
    },
    { path, limit: patience(), loading: LOADING },
  );
}

export const navigation: Measurement = {
  name: 'A click on a link to each screen',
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
