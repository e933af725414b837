/*
 * Checks what the browser history leads to after ordinary navigation, after a finished form and
 * after a change of player, and what happens to an open screen when its session ends. The tests
 * use a plain window and move through it with real history steps and reloads, then read the
 * headings, the scroll position or the history entries.
 */
import { expect, test } from 'vitest';
import { sessions } from '../service/accounts/sessions';
import { players } from '../service/players/players';
import { startTestService } from '../service/testing/visitors';
import { connection, follow, signIn, signOut, visit } from './pages';
import { openWindow } from './windows';

test('Back and a reload restore the view and its scroll position', async () => {
  const page = await openWindow(await startTestService(), 'JuniperVale');
  await page.setViewportSize({ width: 1366, height: 768 });
  const screen = page.locator('main');
  // The `main` element scrolls here and not the window, so its own position is read.
  const place = () => screen.evaluate(({ scrollTop }) => scrollTop);

  await visit(page, '/leaderboard?view=heroes', 'HERO LEADERBOARDS');
  await screen.evaluate((screen) => screen.scrollTo(0, 300));
  await follow(page, '/settings/camera');
  // The new view must start at the top. This also proves that the 300 seen later was restored and
  // not just left over.
  await expect.poll(place).toBe(0);

  await page.goBack();
  await expect.poll(place).toBe(300);
  await page.reload();
  await expect.poll(place).toBe(300);
});

test('after founding a House, Back skips the form', async () => {
  const page = await openWindow(await startTestService(), 'JuniperVale');
  await visit(page, '/social', 'THE SOCIAL HUB');
  await visit(page, '/social/houses/new', 'Found a House');
  await page.getByLabel('House Name').fill('The Late Table');
  await page.getByLabel('Tag').fill('LATE');
  await page.getByRole('main').getByRole('button', { name: 'Dice Throne' }).click();
  await page.getByLabel('House Name').press('Enter');
  await page.getByRole('heading', { level: 1, name: 'The Late Table' }).waitFor();
  // The hub was visited right before the form. Reaching it in one step means that the form has
  // left no entry of its own between the hub and the new House.
  await page.goBack();
  await page.getByRole('heading', { level: 1, name: 'THE SOCIAL HUB' }).waitFor();
});

test('after signing out, Back doesn’t lead the next player to screens of the previous one', async () => {
  const page = await openWindow(await startTestService(), 'JuniperVale');
  await visit(page, '/leaderboard?view=heroes', 'HERO LEADERBOARDS');
  await visit(page, '/social', 'THE SOCIAL HUB');
  // Going back leaves the hub as a forward entry, so the previous player has entries on both sides
  // when she signs out.
  await page.goBack();
  await signOut(page, 'JuniperVale');
  await signIn(page, 'NewtAtDawn');
  const places = () =>
    page.evaluate(() => {
      // Entries of other documents, such as the empty page that `openWindow` loads first, are left
      // out. Those that remain must point to the start view, whichever player made them.
      const entries = navigation.entries().filter(({ sameDocument }) => sameDocument);
      return entries.map(({ url }) => new URL(url ?? '').hash);
    });
  await expect.poll(places).toEqual(['#/', '#/']);
});

test('a player whose sessions are closed is led to the sign-in page from any screen', async () => {
  const service = await startTestService();
  const page = await openWindow(service, 'JuniperVale');
  // The sessions are closed from the service's side, so the window has to be connected before that
  // happens.
  await connection(page, 'Online').waitFor();
  // The last screen is one without the frame.
  await visit(page, '/tournament/lobby', 'Tournament');
  service.use(sessions).closeAll(service.use(players).cast.juniper);
  // Nothing is clicked after the sessions were closed, so the page must notice it without any
  // action by the player.
  await page.getByText('You have been signed out. Please sign in again.').waitFor();
});
