/*
 * Compares how long the sign-in page and a page with one word take to paint. Both run from their
 * own installation, and each round starts and quits them one after the other. Reporting the ratio
 * makes the result depend less on the speed of the computer.
 */
import { writeFileSync } from 'node:fs';
import { join } from 'node:path';
import { type Installation, install } from '../e2e/application';
import type { Measurement } from './measurement';
import { startUnwatched } from './unwatched-start';

/** Time of the largest contentful paint, in milliseconds since the first byte of the response. */
const DRAWN_AFTER = `new Promise((resolve) => {
  const [{ responseStart }] = performance.getEntriesByType('navigation');
  const paints = new PerformanceObserver((list) => resolve(list.getEntries().at(-1).startTime - responseStart));
  paints.observe({ type: 'largest-contentful-paint', buffered: true });
})`;

async function drawPage(installation: Installation, content: string): Promise<number> {
  const { page, quit } = await startUnwatched(installation);
  await page.locator(content).waitFor();
  // The script is a string whose promise `evaluate` awaits. Thanks to `buffered`, it also receives
  // paints from before this call.
  const milliseconds = await page.evaluate<number>(DRAWN_AFTER);
  await quit();
  return milliseconds;
}

export const signInPage: Measurement = {
  name: 'From the first byte of the page to the painted sign-in page',
  aims: { 'against a page with one word': { atMost: 2, unit: '×' } },

  async prepare({ origin }) {
    const quillmoor = install(origin);
    const oneWord = install(origin);
    writeFileSync(
      join(oneWord.buildDir, 'page/index.html'),
      '<!doctype html><title>Quillmoor</title>Quillmoor',
    );
    return async () => {
      const word = await drawPage(oneWord, 'body');
      // `:focus` doesn't delay the result: the focus is set before the first paint.
      const signIn = await drawPage(quillmoor, 'input[name=username]:focus');
      // 300 ms for the sign-in page against 200 ms for the word gives 1.5.
      return { 'against a page with one word': signIn / word };
    };
  },
};
