import { install } from '../e2e/application';
import type { Measurement } from './measurement';
import { startUnwatched } from './unwatched-start';

/** When the largest part of the page was drawn, in milliseconds since its first byte. */
const DRAWN_AFTER = `new Promise((resolve) => {
  const [{ responseStart }] = performance.getEntriesByType('navigation');
  const paints = new PerformanceObserver((list) => resolve(list.getEntries().at(-1).startTime - responseStart));
  paints.observe({ type: 'largest-contentful-paint', buffered: true });
})`;

export const signInPage: Measurement = {
  name: 'The first byte of the page to the sign-in page',
  aims: { 'ready for typing after': { atMost: 200, unit: 'ms' } },

  async prepare({ origin }) {
    const quillmoor = install(origin);
    return async () => {
      const { page, quit } = await startUnwatched(quillmoor);
      // The focus is set before the page is painted.
      await page.locator('input[name=username]:focus').waitFor();
      const milliseconds = await page.evaluate<number>(DRAWN_AFTER);
      await quit();
      return { 'ready for typing after': milliseconds };
    };
  },
};
