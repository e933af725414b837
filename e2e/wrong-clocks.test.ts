/*
 * Opens one user's pages in three windows, with a clock that is right, a day ahead or 70 minutes
 * behind, and checks that the wrong clocks change nothing. The time-dependent screens are compared
 * line by line with the window whose clock is right. Then the slow window offers control of a
 * screen and the fast one sends a timed message, whose end is tested by advancing the service's
 * own clock.
 */
import type { Page } from 'playwright-core';
import { expect, test } from 'vitest';
import { DAY_MS, MINUTE_MS } from '#shared/lib/dates';
import { clock } from '../service/core/clock';
import { signInAs, startTestService } from '../service/testing/visitors';
import { follow, press, visit } from './pages';
import { openWindow } from './windows';

/** Screens with a text that depends on the current time. */
const SCREENS = [
  ['/social?tab=lfg', 'Tea is ready, so am I.'],
  ['/social?tab=houses', /Expires in \d days/],
  ['/events', /Starts in \dh/],
  ['/local-shops/crooked-lantern', 'Teach Me a Game'],
  ['/organizer', /\d h left/],
  ['/store/crooked-lantern/posts', 'Messages showing now'],
] as const;

const linesOf = async (page: Page) => (await page.locator('main').innerText()).split('\n');

test('times and countdowns are correct on a device with a wrong clock', async () => {
  const service = await startTestService();
  const [right, ahead, slow] = await Promise.all([
    openWindow(service, 'JuniperVale'),
    openWindow(service, 'JuniperVale', { aheadMs: DAY_MS }),
    openWindow(service, 'JuniperVale', { aheadMs: -70 * MINUTE_MS }),
  ]);
  for (const [path, sign] of SCREENS) {
    for (const page of [right, ahead, slow]) {
      await follow(page, path);
      // The patterns accept any number, so a wrong countdown passes here and is caught by the
      // comparison below. The wait ensures that the text is drawn before lines are compared.
      await page.getByText(sign).first().waitFor();
    }
    for (const page of [ahead, slow]) {
      const differences = async () => {
        // Both pages are read anew on each poll, so a countdown that changes between two reads
        // doesn't fail the test.
        const [told, expected] = await Promise.all([linesOf(page), linesOf(right)]);
        return told.filter((line) => !expected.includes(line));
      };
      await expect.poll(differences, { message: path }).toEqual([]);
    }
  }

  await visit(slow, '/store/crooked-lantern/screens', 'Screens');
  const card = slow.getByRole('article', { name: 'Front window' });
  await card.getByRole('button', { name: 'Control' }).click();
  await card.getByRole('searchbox', { name: 'Search by username' }).fill('Warden');
  await card.getByRole('button', { name: 'WardenHollis' }).click();
  await card.getByRole('button', { name: 'Give control' }).click();
  await card.getByText('Pending').waitFor();

  await visit(ahead, '/store/crooked-lantern/screens', 'Screens');
  const other = ahead.getByRole('article', { name: 'Front window' });
  await other.getByRole('button', { name: 'Show a Message Now' }).click();
  await other.getByLabel('Message on this TV').fill('Back soon');
  await press(ahead, '1 hour');
  await press(ahead, 'Show It Now');
  await ahead.getByText('Message sent to the screen.').waitFor();
  const juniper = signInAs(service, 'JuniperVale');
  const message = async () => {
    const { body } = await juniper.call('GET /api/shops/crooked-lantern/screens');
    return body.screens[0].message?.text;
  };
  // After 55 of the 60 minutes the message must still show, and 5 minutes later it must be gone.
  // An end taken from the sending device's clock would be a day late.
  service.use(clock).advance(55 * MINUTE_MS);
  expect(await message()).toBe('Back soon');
  service.use(clock).advance(5 * MINUTE_MS);
  expect(await message()).toBeUndefined();
});
