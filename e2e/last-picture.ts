import { mkdtempSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import type { Page } from 'playwright-core';
import { onTestFinished } from 'vitest';

/** If the test fails, saves a screenshot of the window and prints its path and the console errors of the page. */
export function keepLastPicture(page: Page): void {
  const complaints: string[] = [];
  page.on('console', (message) => {
    if (['warning', 'error'].includes(message.type())) complaints.push(`${message.text()}\n`);
  });
  onTestFinished(async ({ task }) => {
    if (task.result?.state !== 'fail' || page.isClosed()) return;
    const path = join(mkdtempSync(join(tmpdir(), 'quillmoor-failure-')), 'window.png');
    await page.screenshot({ path }).then(
      () => console.log(`${page.url()} as the test left it: ${path}\n${complaints.slice(-20).join('')}`),
      () => {
        // The browser was killed, so there is no screenshot.
      },
    );
  });
}
