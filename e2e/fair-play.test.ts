/*
 * Follows a report of cheating from the table to the log of the sanctions. Two applications with
 * an evidence key play a match, and the service is polled until both have delivered their
 * pictures; one bundle is then altered, so that the review has to tell a good picture from a bad
 * one. A moderator mutes the reported player and answers the appeal, while an administrator opens
 * the evidence, bans and unbans. Both open the report before the first sanction, and each sanction
 * is checked in the player's own window before the next step.
 */
import type { Page } from 'playwright-core';
import { expect, test } from 'vitest';
import { EVIDENCE_PASS_PHRASE } from '../service/reports/evidence-key';
import { reports } from '../service/reports/reports';
import { matches } from '../service/rooms/matches';
import type { LocalService } from '../service/service';
import { startTestService } from '../service/testing/visitors';
import { install } from './application';
import { beginMatchUnchecked, openRoom } from './match-pages';
import { accountOf, fillInSignIn, follow, press, pressSignIn, signIn, visit } from './pages';
import { openWindow } from './windows';

const ROOM = 'DECK';

/** Opens the table in an application that captures pictures of the match as evidence. */
async function comeToTable(service: LocalService, name: string): Promise<Page> {
  // The application gets the service's own evidence key, so that what it seals can be opened in
  // the review.
  const env = { QUILLMOOR_EVIDENCE_KEY: service.evidenceKey };
  const { page } = await install(service.origin).start(env);
  await signIn(page, name);
  await follow(page, `/game/${ROOM}`);
  return page;
}

async function keepFrom(page: Page, what: 'Mute' | 'Ban', reason: string): Promise<void> {
  await press(page, `${what} Player`);
  await page.getByLabel(`${what} reason`).fill(reason);
  await press(page, `Confirm ${what}`);
  // The confirmation button is looked up inside the dialog, because the page behind it may have
  // buttons with similar names.
  await page.getByRole('alertdialog').getByRole('button', { name: what }).click();
}

async function askForReview(page: Page, subject: string): Promise<void> {
  await visit(page, '/settings', 'SETTINGS');
  await press(page, 'Contact support');
  await page.getByLabel('Category').selectOption('safety');
  await page.getByLabel('Subject').fill(subject);
  await page.getByLabel('How can we help?').fill('It was bad luck.');
  await press(page, 'Send request');
  await page.getByText('Request sent').waitFor();
}

test('a reported match is reviewed with the captured pictures of both players, and the sanctions are announced and logged', async () => {
  const service = await startTestService();
  openRoom(service, ROOM, { gameType: 'MTG', format: 'commander', startingHealth: 40 });
  const [juniper, marlo, moderator, admin] = await Promise.all([
    comeToTable(service, 'JuniperVale'),
    comeToTable(service, 'MarloTinderbox'),
    openWindow(service, 'BasilCopperpot'),
    openWindow(service, 'WardenHollis'),
  ]);
  await beginMatchUnchecked(service, juniper, marlo);
  const match = service.use(matches).matchAt(ROOM);
  // Counts different players, not receipts: two from JuniperVale and one from MarloTinderbox make
  // 2. Without a match the count is 0, and the poll below would time out.
  const announcers = () =>
    new Set([...(match?.receipts.values() ?? [])].map(({ playerId }) => playerId)).size;
  await expect.poll(announcers).toBe(2);

  await press(juniper, 'Report');
  await juniper.getByLabel('Reason').selectOption('cheating');
  await press(juniper, 'Submit Report');
  await juniper.getByText('Report Submitted').waitFor();
  await marlo.reload();
  // Looks up the latest report on each call, so that polling sees the current state. Before a
  // report with evidence exists, both states are undefined and the poll goes on.
  const evidence = () => service.use(reports).all.at(-1)?.evidence;
  const states = () => [evidence()?.reporter.status, evidence()?.reported.status];
  // Both sides must arrive, including that of MarloTinderbox, whose page was reloaded after the
  // report.
  await expect.poll(states).toEqual(['uploaded', 'uploaded']);
  // Tampers with the last picture after it was sent.
  const sealed = evidence()?.reported.bundle;
  // XOR with 1 flips the lowest bit, so the last byte always changes and stays within its range:
  // 90 becomes 91, and 91 becomes 90. It is written into the array in place, and has to happen
  // before the administrator opens the evidence.
  sealed?.set([(sealed.at(-1) ?? 0) ^ 1], sealed.length - 1);

  for (const page of [moderator, admin]) {
    await follow(page, '/organizer?tab=admin&view=reports');
    await press(page, /^JuniperVale reported MarloTinderbox/);
  }
  await keepFrom(moderator, 'Mute', 'Rude');
  await marlo.getByRole('textbox', { name: 'Message' }).fill('I never cheat');
  await marlo.keyboard.press('Enter');
  await marlo.getByText('You are muted.').waitFor();
  await askForReview(marlo, 'Please look at my mute again');
  await follow(moderator, '/organizer?tab=admin&view=support');
  const request = moderator.getByRole('article').filter({ hasText: 'Please look at my mute again' });
  await request.getByRole('button', { name: 'Open' }).click();
  await moderator.getByLabel('Reply').fill('An administrator will.');
  await press(moderator, 'Send Reply');
  await moderator.getByText('Reply sent.').waitFor();

  await admin.getByLabel('Evidence passphrase').fill(EVIDENCE_PASS_PHRASE);
  await press(admin, 'Open evidence');
  await admin.getByText('Evidence opened.').waitFor();
  const sides = admin.locator('.qlmr-oh-evidence__sides > section');
  // The reporter's bundle was left alone and must still verify, which shows that one altered
  // bundle doesn't spoil the other side.
  await sides.filter({ hasText: 'Reporter: JuniperVale' }).getByText('✔ Verified').first().waitFor();
  await sides.filter({ hasText: 'Reported: MarloTinderbox' }).getByText('Frame rejected').waitFor();
  const picture = sides.getByRole('img').first();
  // The pictures are loaded only when they scroll into view.
  await picture.scrollIntoViewIfNeeded();
  // `naturalWidth` is 0 until the browser has image data that it can read, so a visible element
  // alone wouldn't prove that the picture was decrypted.
  await expect
    .poll(() => picture.evaluate((image) => image instanceof HTMLImageElement && image.naturalWidth))
    .toBeGreaterThan(0);

  await keepFrom(admin, 'Ban', 'Loaded dice');
  await marlo.getByText('You have been signed out. Please sign in again.').waitFor();
  await fillInSignIn(marlo, 'MarloTinderbox');
  await pressSignIn(marlo);
  await marlo.getByText('You are banned. Loaded dice').waitFor();

  await follow(admin, '/organizer?tab=admin&view=players');
  await admin.getByLabel('Search players').fill('Marlo');
  await press(admin, 'Search');
  await press(admin, 'Unban');
  await admin.getByRole('alertdialog').getByRole('button', { name: 'Unban' }).click();
  await admin.getByText('Ban lifted.').waitFor();
  // The form still holds what `fillInSignIn` entered before the refusal, so pressing the button
  // again is enough.
  await pressSignIn(marlo);
  await accountOf(marlo, 'MarloTinderbox').waitFor();

  await follow(admin, '/organizer?tab=admin&view=logs');
  for (const action of ['player_muted', 'evidence_opened', 'player_banned', 'player_unbanned']) {
    await admin.getByRole('cell', { name: action }).first().waitFor();
  }
});
