/*
 * Drives the card encyclopedia in browser windows, each test against a service of its own. The
 * first test goes from a linked card to its neighbour and on to search and filters, reading the
 * selected card from the address. The second records image requests and compares their number
 * before and after scrolling.
 */
import { expect, test } from 'vitest';
import { startTestService } from '../service/testing/visitors';
import { follow } from './pages';
import { openWindow } from './windows';

test('a card opens by its link, and others are found by search and filters', async () => {
  const service = await startTestService();
  const page = await openWindow(service, 'JuniperVale');
  await follow(page, '/encyclopedia?game=LORCANA&card=MAR-3');
  const detail = page.getByRole('dialog', { name: 'card detail' });
  await detail.getByText('MAR', { exact: true }).waitFor();
  await page.keyboard.press('ArrowRight');
  // The application keeps its route and query in the hash, so the card is looked for there and not
  // in the URL's search part.
  const address = () => new URL(page.url()).hash;
  await expect.poll(address).toContain('card=MAR-4');
  await page.keyboard.press('Escape');
  await expect.poll(address).not.toContain('card');

  await page.getByRole('searchbox', { name: 'Search cards' }).fill('goose');
  await page.getByRole('button', { name: 'Ink' }).click();
  await page.getByRole('dialog').getByLabel('Ruby').check();
  await page.keyboard.press('Escape');
  // The pattern allows a single digit, so this waits until search and filter together leave fewer
  // than ten cards.
  await page.getByText(/^\d cards?$/).waitFor();
  await page.getByRole('button', { name: 'Goose' }).first().click();
  await detail.getByText('Ruby').waitFor();
});

test('card pictures are loaded only when they scroll into view', async () => {
  const service = await startTestService();
  const page = await openWindow(service, 'JuniperVale');
  const loaded: string[] = [];
  // Attached before the encyclopedia opens, because requests made earlier would be missing from
  // `loaded`.
  page.on('request', (request) => loaded.push(request.url()));
  await follow(page, '/encyclopedia?game=MTG');
  const tiles = page.locator('[title]', { has: page.locator('[data-kind=image]') });
  const pictures = () => loaded.filter((url) => url.includes('/assets/cards/'));
  await tiles.first().locator('img').waitFor();
  const shown = pictures().length;
  // With 40 tiles, for example, at most 19 pictures may have been requested by now.
  expect(shown).toBeLessThan((await tiles.count()) / 2);
  await tiles.last().scrollIntoViewIfNeeded();
  await tiles.last().locator('img').waitFor();
  expect(pictures().length).toBeGreaterThan(shown);
});
