import type { Locator } from 'playwright-core';
import { install } from '../e2e/application';
import { accountOf, signIn } from '../e2e/pages';
import { watchFrames } from './frames';
import type { Measurement } from './measurement';

const PLAYER = 'JuniperVale';

/** Clicks a link and answers how many milliseconds later the screen that it leads to is drawn. */
function follow(link: Locator): Promise<number> {
  return link.evaluate(async (element: HTMLElement) => {
    const heading = () => document.querySelector('main h1')?.textContent;
    const before = heading();
    const clickedAt = performance.now();
    element.click();
    do await new Promise(requestAnimationFrame);
    while (!heading() || heading() === before);
    // What waits in line comes after the painting of the frame.
    await new Promise((resolve) => setTimeout(resolve));
    return performance.now() - clickedAt;
  });
}

export const navigation: Measurement = {
  name: 'A click in the navigation rail to the next screen',
  aims: {
    'slowest screen drawn after': { atMost: 100, unit: 'ms' },
    'longest frame': { atMost: 50, unit: 'ms' },
  },

  async prepare({ origin }) {
    const quillmoor = install(origin);
    const { page, quit } = await quillmoor.start();
    await signIn(page, PLAYER);
    await quit();

    return async () => {
      const { page, quit } = await quillmoor.start();
      await accountOf(page, PLAYER).waitFor();
      const links = page.getByRole('navigation', { name: 'Main' }).locator('a:not([aria-current])');
      const longestFrame = await watchFrames(page);
      const times: number[] = [];
      for (const link of await links.all()) times.push(await follow(link));
      const frame = await longestFrame();
      await quit();
      return { 'slowest screen drawn after': Math.max(...times), 'longest frame': frame };
    };
  },
};
