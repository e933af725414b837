/*
 * Measures how long the application takes from launch to its first painted page, as a multiple of
 * the time that an empty browser window needs. `prepare` installs the application twice, once with
 * more screens, and the function it returns makes one measurement: the empty window first, then
 * both installations, one after the other. Either kind of start notes the clock before launching
 * and subtracts it from the page's own paint time, which is also in epoch milliseconds.
 */
import { join } from 'node:path';
import { setTimeout as wait } from 'node:timers/promises';
import { vi } from 'vitest';
import { startBrowser } from '../desktop/platform/chromium/browser-process';
import { findBrowser } from '../desktop/platform/chromium/find-browser.mjs';
import { launchFlags } from '../desktop/platform/chromium/launch-flags';
import { evaluateApart } from '../desktop/platform/chromium/page';
import { type Installation, install } from '../e2e/application';
import type { Measurement } from './measurement';
import { installWithMoreScreens } from './more-screens';
import { SETTLED_MS, startUnwatched } from './unwatched-start';

/**
 * Time of the first contentful paint (or of the first paint, on a page without content), in milliseconds since the
 * epoch.
 */
const PAINTED_AT = `(async () => {
  while (performance.getEntriesByType('paint').length === 0) await new Promise(requestAnimationFrame);
  return performance.timeOrigin + performance.getEntriesByType('paint').at(-1).startTime;
})()`;

async function paintFirstPage(installation: Installation): Promise<number> {
  const { page, begunAt, quit } = await startUnwatched(installation);
  // The browser keeps its paint entries, so asking this late still gives the time of the early
  // paint.
  const paintedAt = await page.evaluate<number>(PAINTED_AT);
  await quit();
  return paintedAt - begunAt;
}

async function paintEmptyWindow(profileDir: string): Promise<number> {
  const window = {
    url: `data:text/html,${encodeURIComponent('<body style="background: #0D1424">')}`,
    contentSize: { width: 1920, height: 1080 },
  };
  const begunAt = Date.now();
  const { connection, firstPage, exited } = await startBrowser(
    findBrowser() ?? '',
    launchFlags({ profileDir, headless: true }, window),
    profileDir,
  );
  await wait(SETTLED_MS);
  const { browser } = connection;
  const page = {
    id: firstPage.targetInfo.targetId,
    session: connection.session(firstPage.sessionId),
    browser,
  };
  // On a busy machine the page may not have loaded yet.
  const paintedAt = Number(await vi.waitFor(() => evaluateApart(page, PAINTED_AT), { timeout: 30_000 }));
  browser.post('Browser.close');
  // Waits for the process to end, because its profile lies in the data folder with which the
  // application starts next.
  await exited;
  return paintedAt - begunAt;
}

export const start: Measurement = {
  name: 'Start of the application to its first painted page',
  aims: {
    'against an empty window': { atMost: 1.5, unit: '×' },
    'with 1 MB more of screens': { atMost: 1.5, unit: '×' },
  },

  async prepare({ origin }) {
    const quillmoor = install(origin);
    const grown = await installWithMoreScreens(origin);
    return async () => {
      // Both ratios share this divisor: starts of 600 ms and 800 ms after an empty window of 500
      // ms give 1.2 and 1.6.
      const emptyWindow = await paintEmptyWindow(join(quillmoor.dataDir, 'browser'));
      return {
        'against an empty window': (await paintFirstPage(quillmoor)) / emptyWindow,
        'with 1 MB more of screens': (await paintFirstPage(grown)) / emptyWindow,
      };
    };
  },
};
