/*
 * Lets an owner grant a member the right to manage screens, after which the member posts an
 * announcement and a message from an own window. A TV paired at the start has to show both in the
 * end. In between, one of the chosen screens disappears, so the test also covers a post that
 * partly fails and is tried again.
 */
import { expect, test } from 'vitest';
import { shopBook } from '../service/shops/shop-book';
import { signInAs, startTestService } from '../service/testing/visitors';
import { press, tells, visit } from './pages';
import { openTv, openWindow } from './windows';

const SHOP = 'crooked-lantern';

test('a member who may manage screens posts a message to the shop’s TVs', async () => {
  const service = await startTestService();
  const { tv, code } = await openTv(service);
  const { call } = signInAs(service, 'MarloTinderbox');
  await call(`POST /api/shops/${SHOP}/screens/pair`, { code, name: 'Kitchen', theme: 'cork', layout: 'A' });

  // The member's window is open before the right is granted, so the grant has to work without
  // signing in again.
  const [marlo, lou] = await Promise.all([
    openWindow(service, 'MarloTinderbox'),
    openWindow(service, 'LastCallLou'),
  ]);
  await visit(marlo, `/store/${SHOP}/staff`, 'Staff & Access');
  const assistant = marlo.getByRole('listitem').filter({ hasText: 'LastCallLou' });
  await assistant.getByRole('button', { name: 'Permissions' }).click();
  await assistant.getByRole('checkbox', { name: 'Pair and manage TV screens' }).check();
  await assistant.getByRole('button', { name: 'Save Changes' }).click();
  await marlo.getByText('Updated LastCallLou.').waitFor();

  await visit(lou, `/store/${SHOP}/announcements`, 'Announcements');
  await press(lou, 'New Announcement');
  await lou.getByLabel('Title').fill('Soup until nine');
  // An end far in the future keeps the announcement from expiring during the test.
  await lou.getByLabel('Ends (empty = never)').fill('2099-01-01T21:00');
  await tells(lou, 'Announcement added.', () => press(lou, 'Add Announcement'));

  await visit(lou, `/store/${SHOP}/posts`, 'Posts');
  // The key has to open the choice of what to post, in which Message is pressed next.
  await lou.keyboard.press('n');
  await press(lou, /^Message/);
  await lou.getByLabel('Message', { exact: true }).fill('Second helpings at the bar');
  for (const name of ['Kitchen', 'Attic']) await lou.getByRole('checkbox', { name }).check();
  // Another manager removes a TV before the message is posted.
  const shop = service.use(shopBook).existing(SHOP);
  // Changes the shop in the service directly, so the member's page still has the removed screen
  // checked when it posts.
  shop.screens = shop.screens.filter(({ id }) => id !== 'attic');
  await press(lou, 'Post');
  await lou.getByText('Failed Message on Attic: This screen no longer exists.').waitFor();
  // The test does not uncheck the missing screen, so the second attempt has to leave it out by
  // itself and report Kitchen alone.
  await tells(lou, 'Posted: Message on Kitchen.', () => press(lou, 'Post'));

  await expect.poll(() => tv.textContent('main')).toContain('Second helpings at the bar');
  // Read once, because the announcement was added before the message that has just arrived.
  expect(await tv.textContent('main')).toContain('Soup until nine');
});
