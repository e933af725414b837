import type { Page } from 'playwright-core';
import { expect, test } from 'vitest';
import { startTestService } from '../service/testing/visitors';
import { install } from './application';

test('the look that was chosen is there at the first paint after a restart', async () => {
  const service = await startTestService();
  const quillmoor = install(service.origin);
  const { page, quit } = await quillmoor.start();
  expect(await firstPaintedLook(page)).toBe('light');
  await page.getByRole('button', { name: 'Create Account' }).click();
  await page.getByRole('radio', { name: 'Dark' }).click();
  await quit();

  const { page: nextPage } = await quillmoor.start();
  expect(await firstPaintedLook(nextPage)).toBe('dark');
});

/** Loads the page once more, so as to be there before it paints. */
async function firstPaintedLook(page: Page) {
  await page.addInitScript(() => {
    // A browser calls this back just before it paints, and no sooner.
    requestAnimationFrame(() => {
      const { dataset } = document.documentElement;
      dataset.firstLook = getComputedStyle(document.documentElement).colorScheme;
    });
  });
  await page.reload();
  const look = await page.waitForFunction(() => document.documentElement.dataset.firstLook);
  return look.jsonValue();
}
