/*
 * Lets two players meet in separate windows of one service, where what one does must show up in
 * the other. The friendship comes first, because the presence counts and the invitation to the
 * lobby depend on it. The counts are relative to the start: JuniperVale goes from 4 friends online
 * to 5 and back to 4, WardenHollis from 0 to 1. The report at the end is checked in the dialog as
 * well as in the service's records.
 */
import type { Page } from 'playwright-core';
import { expect, test } from 'vitest';
import { reports } from '../service/reports/reports';
import { startTestService } from '../service/testing/visitors';
import { visit } from './pages';
import { openWindow } from './windows';

const rail = (page: Page) => page.getByRole('region', { name: 'Friends' });

/** Reopens the list of friends. It polls at intervals, but also loads whenever it is opened. */
async function lookAgain(page: Page): Promise<void> {
  await page.getByRole('button', { name: 'Hide sidebar' }).click();
  await page.getByRole('button', { name: 'Show sidebar' }).click();
}

/**
 * Reports the author's first post in the feed and returns the text of the outcome. Calling it
 * twice meets the same post as long as the author writes nothing new, which is how the test gets
 * the answer for a repeated report.
 */
async function reportPostBy(page: Page, author: string): Promise<string | null> {
  await visit(page, '/social', 'THE SOCIAL HUB');
  const post = page.getByRole('article').filter({ hasText: author }).first();
  await post.getByRole('button', { name: 'Report message' }).click();
  const dialog = page.getByRole('dialog', { name: 'Report message' });
  await dialog.getByRole('radio', { name: 'Spam' }).check();
  await dialog.getByRole('button', { name: 'Submit' }).click();
  const outcome = await dialog.getByRole('status').locator('p').textContent();
  await dialog.getByRole('status').getByRole('button', { name: 'Close' }).click();
  return outcome;
}

test('two players become friends, meet in a lobby, see each other’s presence, and one reports the other', async () => {
  const service = await startTestService();
  const juniper = await openWindow(service, 'JuniperVale');
  await rail(juniper).getByText('4 online').waitFor();
  await visit(juniper, '/social?tab=friends', 'THE SOCIAL HUB');
  const list = juniper.getByRole('main');
  await list.getByRole('button', { name: 'Find Friends' }).click();
  // The keys go to whatever has the focus, so this relies on Find Friends putting it into the
  // search field.
  await juniper.keyboard.type('warden');
  await list.getByRole('button', { name: 'Add WardenHollis' }).click();
  await list.getByText('Pending').waitFor();

  const hollis = await openWindow(service, 'WardenHollis');
  await rail(hollis).getByText('0 online').waitFor();
  const drawer = hollis.getByRole('dialog', { name: 'Friends List' });
  await rail(hollis).getByRole('button', { name: 'Friends List' }).click();
  await drawer.getByText('Wants to be friends').waitFor();
  await drawer.getByRole('button', { name: 'Accept JuniperVale' }).click();
  await drawer.getByRole('button', { name: 'Actions for JuniperVale' }).click();
  await drawer.getByRole('button', { name: 'Message' }).click();
  await expect.poll(() => hollis.url()).toMatch(/#\/social\/chats\/.+/);
  await drawer.getByRole('button', { name: 'Close', exact: true }).click();
  await drawer.waitFor({ state: 'hidden' });
  // The friendship is new since the sidebar last loaded, so it is reopened instead of waiting for
  // the next poll.
  await lookAgain(hollis);
  await rail(hollis).getByText('1 online').waitFor();

  await lookAgain(juniper);
  await rail(juniper).getByText('5 online').waitFor();
  await rail(juniper).getByRole('button', { name: 'WardenHollis', exact: true }).waitFor();

  await visit(hollis, '/lobbies?tab=create', 'Lobbies');
  await hollis.getByRole('button', { name: 'Create Lobby' }).click();
  await hollis.getByText('Waiting for player…').waitFor();
  await hollis.getByRole('button', { name: 'Invite Players' }).click();
  await hollis.getByRole('dialog').getByText('Friends', { exact: true }).click();
  await hollis.getByRole('button', { name: 'Invite JuniperVale' }).click();
  const invitation = juniper.getByRole('dialog', { name: /^WardenHollis invited you to lobby/ });
  await invitation.getByRole('button', { name: 'Join' }).click();
  await juniper.getByRole('article').filter({ hasText: 'WardenHollis' }).waitFor();
  // The lobby is identified by the address, so equal hashes mean that both are in the same one.
  expect(new URL(juniper.url()).hash).toBe(new URL(hollis.url()).hash);
  await visit(juniper, '/social', 'THE SOCIAL HUB');

  await hollis.close();
  // The service may notice the closed window only after a while. The list is therefore reopened on
  // each attempt; reading it once could still give 5.
  await expect
    .poll(async () => {
      await lookAgain(juniper);
      return rail(juniper)
        .getByText(/\d online/)
        .textContent();
    })
    .toBe('4 online');

  expect(await reportPostBy(juniper, 'WardenHollis')).toBe('Thanks — a moderator will review it.');
  expect(await reportPostBy(juniper, 'WardenHollis')).toBe('Already reported');
  // Taken from the service, to check that the report names the right players and that the Spam
  // option was stored as its reason.
  const report = service.use(reports).all.at(-1);
  expect(report).toMatchObject({ reporter: { displayName: 'JuniperVale' }, reason: 'spam' });
  expect(report?.reported.displayName).toBe('WardenHollis');
});
