/*
 * Uses the controls of `duel-sheet.ts` while it redraws every 100 ms. Each step is slow enough for
 * redraws to fall in the middle of it, and the last expectations check that the earlier input has
 * survived all of them.
 */
import type { Page } from 'playwright-core';
import { expect, test } from 'vitest';
import { openModule } from './page-module/open-module';

/** Several redraws of the page. */
const A_WHILE = 350;

const entered = (page: Page, name: string) => page.locator(`[name="${name}"]`).inputValue();

test('constant redraws of a page module don’t disturb typing, clicking, focus or scrolling', async () => {
  const page = await openModule('duel-sheet.ts');
  // Longer than the 100 ms between redraws, so that one falls between two keystrokes.
  const slowly = { delay: 120 };
  await page.locator('[name="hp"]').click();
  await page.keyboard.type('123', slowly);
  expect(await entered(page, 'hp')).toBe('123');

  await page.locator('[name="day"]').focus();
  await page.keyboard.type('05172026', slowly);
  expect(await entered(page, 'day')).toBe('2026-05-17');

  await page
    .locator('[name="photo"]')
    .setInputFiles({ name: 'a.png', mimeType: 'image/png', buffer: Buffer.from('a') });
  await page.locator('summary').click();
  await page.locator('[name="hero"]').click();
  // The list stays open over several redraws. Two steps down from `Barbarian` then reach
  // `Pyromancer`.
  await page.waitForTimeout(A_WHILE);
  for (const key of ['ArrowDown', 'ArrowDown', 'Enter']) await page.keyboard.press(key, slowly);
  expect(await entered(page, 'hero')).toBe('Pyromancer');

  const count = page.locator('.count');
  await count.hover();
  // A click needs the button to be the same element on press and release, so replacing it during a
  // redraw would lose the count.
  for (let press = 0; press < 3; press++) {
    await page.mouse.down();
    await page.waitForTimeout(A_WHILE);
    await page.mouse.up();
  }
  await page.getByRole('button', { name: 'More' }).click();
  await page.waitForTimeout(A_WHILE);
  // Counts as the fourth press only if the menu is still open and focused.
  await page.keyboard.press('Enter', slowly);
  expect(await count.textContent()).toMatch(/^Pressed 4 times/);
  expect(await entered(page, 'photo')).toMatch(/a\.png$/);
  expect(await page.locator('details').getAttribute('open')).toBe('');
  expect([await entered(page, 'hp'), await entered(page, 'day')]).toEqual(['123', '2026-05-17']);
});
