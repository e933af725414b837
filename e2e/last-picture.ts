import { mkdtempSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import type { Page } from 'playwright-core';
import { onTestFinished } from 'vitest';

/** Draws what the window shows when its test has failed, and says where the picture is. */
export function keepLastPicture(page: Page): void {
  onTestFinished(async ({ task }) => {
    if (task.result?.state !== 'fail' || page.isClosed()) return;
    const path = join(mkdtempSync(join(tmpdir(), 'quillmoor-failure-')), 'window.png');
    await page.screenshot({ path }).then(
      () => console.log(`${page.url()} as the test left it: ${path}`),
      () => {
        // Its browser was killed.
      },
    );
  });
}
