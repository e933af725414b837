import type { Page } from 'playwright-core';
import { expect, test } from 'vitest';
import { startTestService } from '../service/testing/visitors';
import { install } from './application';
import { signIn, visit } from './pages';

const rail = (page: Page) => page.getByRole('region', { name: 'Friends' });

/** It looks again by itself every now and then; one that was just opened does so at once. */
async function lookAgain(page: Page): Promise<void> {
  await page.getByRole('button', { name: 'Hide sidebar' }).click();
  await page.getByRole('button', { name: 'Show sidebar' }).click();
}

test('two players become friends, and see each other come and go', async () => {
  const service = await startTestService();
  const { page: juniper } = await install(service.origin).start();
  const { page: hollis, quit } = await install(service.origin).start();

  await signIn(juniper, 'JuniperVale');
  await rail(juniper).getByText('4 online').waitFor();
  await visit(juniper, '/social?tab=friends', 'THE SOCIAL HUB');
  const list = juniper.getByRole('main');
  await list.getByRole('button', { name: 'Find Friends' }).click();
  await juniper.keyboard.type('warden');
  await list.getByRole('button', { name: 'Add WardenHollis' }).click();
  await list.getByText('Pending').waitFor();

  await signIn(hollis, 'WardenHollis');
  await rail(hollis).getByText('0 online').waitFor();
  await rail(hollis).getByRole('button', { name: 'Friends List' }).click();
  const drawer = hollis.getByRole('dialog', { name: 'Friends List' });
  await drawer.getByText('Wants to be friends').waitFor();
  await drawer.getByRole('button', { name: 'Accept JuniperVale' }).click();
  await drawer.getByRole('button', { name: 'Actions for JuniperVale' }).click();
  await drawer.getByRole('button', { name: 'Message' }).click();
  await expect.poll(() => hollis.url()).toMatch(/#\/social\/chats\/.+/);
  await drawer.waitFor({ state: 'hidden' });
  await lookAgain(hollis);
  await rail(hollis).getByText('1 online').waitFor();

  await lookAgain(juniper);
  await rail(juniper).getByText('5 online').waitFor();
  await rail(juniper).getByRole('link', { name: 'WardenHollis' }).waitFor();
  await quit();
  await expect
    .poll(async () => {
      await lookAgain(juniper);
      return rail(juniper)
        .getByText(/\d online/)
        .textContent();
    })
    .toBe('4 online');
});
