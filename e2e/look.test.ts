/*
 * Starts the same installation twice, selects the dark theme in between and compares the colour
 * scheme of the first paint each time. Quitting before the second start makes the choice survive
 * on disk or in the service, not in a running window.
 */
import type { Page } from 'playwright-core';
import { expect, test } from 'vitest';
import { startTestService } from '../service/testing/visitors';
import { install } from './application';

test('the selected theme is applied before the first paint after a restart', async () => {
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

/** Reloads the page and returns the colour scheme of its first paint. */
async function firstPaintedLook(page: Page) {
  // An init script takes effect from the next document on, before that page's own scripts, hence
  // the reload below.
  await page.addInitScript(() => {
    // The first animation frame runs just before the first paint.
    requestAnimationFrame(() => {
      const { dataset } = document.documentElement;
      dataset.firstLook = getComputedStyle(document.documentElement).colorScheme;
    });
  });
  await page.reload();
  const look = await page.waitForFunction(() => document.documentElement.dataset.firstLook);
  return look.jsonValue();
}
