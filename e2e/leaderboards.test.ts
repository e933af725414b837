/*
 * Goes through the player, ban, draft, deck and format views, partly by address and partly by
 * clicks. It leaves three of them for a details page and checks after each Back that the former
 * view is there again. Two reads of the address check that clicks on tabs and buttons change the
 * URL too.
 */
import { expect, test } from 'vitest';
import { startTestService } from '../service/testing/visitors';
import { follow, press } from './pages';
import { openWindow } from './windows';

test('every leaderboard view opens by its URL, and Back returns to the previous one', async () => {
  const service = await startTestService();
  const page = await openWindow(service, 'JuniperVale');
  const heading = (name: string) => page.getByRole('heading', { name, exact: true }).waitFor();
  const address = () => page.evaluate(() => location.hash);

  await follow(page, '/leaderboard');
  await press(page, '2');
  // Rank 26 is looked for after page 2 was opened. Finding the same name there after Back shows
  // that the list returned to that page and not to its beginning.
  const row = page.getByRole('row').filter({ hasText: '#26' });
  const name = (await row.getByRole('button').textContent()) ?? '';
  await row.getByRole('button').click();
  await page.getByRole('heading', { level: 1, name }).waitFor();
  await page.goBack();
  await row.filter({ hasText: name }).waitFor();

  await follow(page, '/leaderboard?view=bans');
  // Wait for the heading: until then, rows of the previous view can still be clicked.
  await heading('Ban Insights');
  await page.getByRole('row').nth(1).getByRole('link').click();
  await heading('Hero Information');
  await heading('Recent Games');
  await page.goBack();
  await heading('Ban Insights');
  await page.getByRole('tab', { name: 'Drafts' }).click();
  await heading('Draft Insights');
  expect(await address()).toBe('#/leaderboard?view=drafts');

  await follow(page, '/leaderboard?game=MTG&view=decks');
  await page
    .getByRole('button', { name: /pilots/ })
    .first()
    .click();
  await heading('Top Pilots');
  await page.goBack();
  await heading('Meta Notes');
  await page.getByRole('tab', { name: 'Formats' }).click();
  await page.getByRole('button', { name: 'View Leaderboard' }).first().click();
  await page.getByText('Ranked by record in Commander (min 5 games)').waitFor();
  // The address expected here names no game, although this view was reached from one with
  // game=MTG.
  expect(await address()).toBe('#/leaderboard?view=players');
});
