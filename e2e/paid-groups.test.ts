/*
 * Takes a paid tournament from a refund through the group rounds to the semifinal. The organizer's
 * page does the refund, the pairing and the announcement, while `playRound` works on the service
 * directly and so doesn't depend on the page's connection. The page's clock is moved by hand to
 * let its timers run without real waiting.
 */
import { expect, test } from 'vitest';
import { startTestService } from '../service/testing/visitors';
import { organizerOf } from '../service/tournaments/testing/organizer';
import { tournamentBook } from '../service/tournaments/tournament-book';
import { press, visit } from './pages';
import { openWindow } from './windows';

const ID = 'four-corners';

test('a paid group tournament handles a pending payment, a refund and an outage', async () => {
  const service = await startTestService();
  service.use(tournamentBook).plant({
    id: ID,
    name: 'Four Corners',
    owner: 'juniper',
    startsInHours: 0,
    preset: 'groups_topcut',
    shop: 'ninth-pip',
    feeCents: 1500,
    guests: 9,
  });
  const { record, playRound } = organizerOf(service, 'JuniperVale', ID);
  const page = await openWindow(service, 'JuniperVale');
  // Has to come before `fastForward`, which can only skip time on the installed clock.
  await page.clock.install();
  await visit(page, `/tournament/organize/${ID}`, 'Four Corners');

  await page.getByRole('tab', { name: 'Players' }).click();
  const entries = page.getByRole('row');
  const [first] = (await record()).players;
  const fee = entries.filter({ hasText: first?.name ?? '' });
  // The first click opens the confirmation, the second confirms it there.
  await fee.getByRole('button', { name: 'Refund' }).click();
  await page.getByRole('alertdialog').getByRole('button', { name: 'Refund' }).click();
  await fee.getByText('Refunded').waitFor();

  await page.getByRole('tab', { name: 'Run' }).click();
  await press(page, 'Pair Next Round');
  // One player's payment is still pending.
  await press(page, 'Start anyway');
  await page
    .getByText(/^Groups R1/)
    .first()
    .waitFor();

  // After 20 seconds offline, an action shows an error and the typed text is kept.
  await page.context().setOffline(true);
  await page.clock.fastForward(20_000);
  const message = page.getByLabel('Announcement');
  await message.fill('Back at two');
  await press(page, 'Send');
  await page.getByRole('alert').first().waitFor();
  expect(await message.inputValue()).toBe('Back at two');
  await playRound(() => true);
  await page.context().setOffline(false);
  await page.clock.fastForward(20_000);
  // The text is not typed again: what is sent is what the field kept while offline.
  await press(page, 'Send');
  await page.getByText('Last: Back at two').waitFor();

  // One pattern covers both button names, as the button that starts the top cut replaces the
  // pairing at the end. The stage is read after the press and before playing, so the loop ends
  // with the semifinal paired but not played.
  for (;;) {
    await press(page, /^(?:Pair Next Round|Start Top Cut)$/);
    await page.clock.fastForward(5000);
    if ((await record()).stage !== 'groups') break;
    await playRound(() => true);
    await page.clock.fastForward(5000);
  }
  await page.getByText('Semifinal', { exact: true }).first().waitFor();
});
