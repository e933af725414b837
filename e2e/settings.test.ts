/*
 * Changes settings, support tickets and the account itself through the settings page, and checks
 * that the effects last. The first test reads the settings back from a second run of the same
 * installation. In the others, the page and direct calls to the service take turns, or the player
 * leaves and signs in again.
 */
import type { Page } from 'playwright-core';
import { expect, test } from 'vitest';
import { SEED_PASSWORD } from '../service/accounts/seed-accounts';
import { encodePng } from '../service/core/png';
import { signInAs, startTestService } from '../service/testing/visitors';
import { install } from './application';
import { accountOf, fillInSignIn, press, pressSignIn, signIn, visit } from './pages';
import { openWindow } from './windows';

/**
 * The locators search the page when they are used, not when they are made, but they belong to one
 * page. After a restart the function has to be called again with the new page.
 */
const settings = (page: Page) => ({
  dark: page.getByRole('switch', { name: 'Dark theme' }),
  crashReports: page.getByRole('switch', { name: 'Send crash reports' }),
  volume: page.getByRole('slider', { name: 'Voice volume' }),
  clean: page.getByRole('button', { name: 'Clean', exact: true }),
});

test('settings take effect at once and are kept after a restart', async () => {
  const service = await startTestService();
  const quillmoor = install(service.origin);
  const { page, quit } = await quillmoor.start();
  await signIn(page, 'JuniperVale');
  await visit(page, '/settings', 'SETTINGS');
  const { dark, crashReports, volume, clean } = settings(page);
  // A click flips the switch, so the values expected below depend on the defaults: the dark theme
  // starts off and crash reports start on.
  await dark.click();
  // Waits for the theme on the root element, so the switch has to act without a reload.
  await page.locator(':root[data-theme="dark"]').waitFor();
  await crashReports.click();
  await volume.fill('40');
  await clean.click();
  await quit();

  const { page: next } = await quillmoor.start();
  await accountOf(next, 'JuniperVale').waitFor();
  await visit(next, '/settings', 'SETTINGS');
  const kept = settings(next);
  expect(await kept.dark.isChecked()).toBe(true);
  expect(await kept.crashReports.isChecked()).toBe(false);
  expect(await kept.volume.inputValue()).toBe('40');
  expect(await kept.clean.getAttribute('aria-pressed')).toBe('true');
});

test('a support ticket with a screenshot is answered by the staff and then by the player', async () => {
  const service = await startTestService();
  const page = await openWindow(service, 'JuniperVale');
  await visit(page, '/settings', 'SETTINGS');
  await press(page, 'Contact support');
  await page.getByLabel('Category').selectOption('Bug report');
  await page.getByLabel('Subject').fill('The dice are stuck');
  await page.getByLabel('How can we help?').fill('They fell behind the couch.');
  await page.getByLabel('Screenshot').setInputFiles({
    name: 'couch.png',
    mimeType: 'image/png',
    buffer: encodePng(2, 2, () => [90, 40, 120]),
  });
  await press(page, 'Send request');
  await page.getByText('Request sent').waitFor();

  const staff = signInAs(service, 'WardenHollis');
  // The page does not give the test the ticket's id, so it is taken from the player's own list,
  // whose first entry is the new request.
  const [{ id }] = (await signInAs(service, 'JuniperVale').call('GET /api/support/tickets')).body.tickets;
  await staff.call(`POST /api/support/tickets/${id}/messages`, { body: 'Lift the couch.' });
  await press(page, /The dice are stuck/);
  await page.getByRole('article').filter({ hasText: 'Support team' }).getByText('Lift the couch.').waitFor();
  await page.getByRole('img', { name: 'Attached screenshot' }).waitFor();
  await page.getByLabel('Reply').fill('That was it!');
  await press(page, 'Reply');
  // The reply has to be in the page before the ticket is fetched, as a fetch right after the press
  // could come too early.
  await page.getByRole('article').filter({ hasText: 'That was it!' }).waitFor();
  const { ticket } = (await staff.call(`GET /api/support/tickets/${id}`)).body;
  // An array in `toMatchObject` must match in length, while `{}` accepts any object. So there have
  // to be exactly three messages, the request, the answer and the reply, and the reply must leave
  // the ticket open.
  expect(ticket).toMatchObject({ status: 'open', messages: [{}, {}, { body: 'That was it!' }] });
});

test('a deleted account can be restored', async () => {
  const service = await startTestService();
  const page = await openWindow(service, 'JuniperVale');
  await visit(page, '/settings', 'SETTINGS');
  await press(page, 'Delete account');
  await press(page, 'Continue');
  // Deletion asks for two things, the password and the typed word, and both are given before the
  // button is pressed.
  await page.getByLabel('Password').fill(SEED_PASSWORD);
  await page.getByLabel('Type DELETE').fill('DELETE');
  await press(page, 'Delete my account');
  await page.getByText(/^Your account is scheduled for deletion on .*Sign in before then/).waitFor();

  await fillInSignIn(page, 'JuniperVale');
  await pressSignIn(page);
  // Signing in alone does not bring the account back: the player has to confirm, and only then is
  // the account awaited.
  await press(page, 'Restore account');
  await accountOf(page, 'JuniperVale').waitFor();
});
