/*
 * Tries the ways to leave a form, first in a dialog over the profile and then on a page of its
 * own. An untouched form closes at once, while typed text brings up a question that can keep or
 * discard it. The steps build on each other: the tagline typed first must survive Back and a
 * failed save before it is discarded.
 */
import { expect, test } from 'vitest';
import { startTestService } from '../service/testing/visitors';
import { follow } from './pages';
import { openWindow } from './windows';

test('typed text isn’t lost by Back, a link or a refused request', async () => {
  const page = await openWindow(await startTestService(), 'JuniperVale');
  const form = page.getByRole('dialog', { name: 'Edit profile' });
  const question = page.getByRole('dialog', { name: 'Discard what you entered?' });
  const back = () => page.evaluate(() => history.back());
  const path = () => page.evaluate(() => location.hash);

  await page.getByRole('link', { name: 'View Profile' }).click();
  await page.getByRole('button', { name: 'Edit Profile' }).click();
  await form.waitFor();
  await back();
  await form.waitFor({ state: 'detached' });
  expect(await path()).toBe('#/profile');

  await page.getByRole('button', { name: 'Edit Profile' }).click();
  const tagline = form.getByLabel('Tagline');
  await tagline.fill('Rolls twice');
  await back();
  await question.getByRole('button', { name: 'Keep editing' }).click();

  // Requests that read still reach the service; others to these paths get a 503, so that saving
  // fails.
  await page.route('**/api/players/**', (route) =>
    route.request().method() === 'GET' ? route.continue() : route.fulfill({ status: 503, json: {} }),
  );
  await tagline.press('Enter');
  await form.getByRole('alert').waitFor();
  expect(await tagline.inputValue()).toBe('Rolls twice');
  // After the failure, the focus must be in the field again, so that the player can go on typing.
  await expect.poll(() => tagline.evaluate((field) => field === document.activeElement)).toBe(true);

  await page.keyboard.press('Escape');
  await question.getByRole('button', { name: 'Discard' }).click();
  await back();
  // The discarded dialog must not leave an extra history entry behind: one Back now leaves the
  // profile.
  await expect.poll(path).not.toBe('#/profile');

  await follow(page, '/social/houses/new');
  const name = page.getByLabel('House name');
  await name.fill('The Late Table');
  const events = page.getByRole('navigation', { name: 'Main' }).getByRole('link', { name: 'Events' });
  await events.click();
  await question.getByRole('button', { name: 'Keep editing' }).click();
  expect(await name.inputValue()).toBe('The Late Table');
  await events.click();
  await question.getByRole('button', { name: 'Discard' }).click();
  await expect.poll(path).toBe('#/events');
});
