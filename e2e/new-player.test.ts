/*
 * Takes new players through registration and the welcome steps, once as a player with games and
 * heroes and once as a shop owner. The steps are a fixed sequence: `goOnTo` presses Next and waits
 * for the heading of the following step, so a skipped or reordered step fails at once. What was
 * chosen on the screens is then compared with the account in the service. The first test also
 * restarts the application to see that the account and the downloaded pictures are still there.
 */
import type { Page } from 'playwright-core';
import { expect, test } from 'vitest';
import { VERIFY_BANNER_TEXT } from '#shared/account/email-verification';
import { accounts } from '../service/accounts/accounts';
import { packs } from '../service/content/packs/packs';
import { outbox } from '../service/core/outbox';
import type { LocalService } from '../service/service';
import { startTestService } from '../service/testing/visitors';
import { install } from './application';
import { accountOf, sizeOfPicture } from './pages';

test('a new player confirms the email address and selects games and heroes, which are kept after a restart', async () => {
  const service = await startTestService();
  // Both starts below use this one installation, so the second finds what the first has stored.
  const quillmoor = install(service.origin);
  const { page, quit } = await quillmoor.start();
  await signUp(page, 'FernAsh');
  // The link is opened outside the application, so the page has to learn of the confirmation by
  // itself.
  await openLinkInEmail(service, 'fernash@example.com');
  await page.getByRole('button', { name: 'Continue browsing' }).click();
  await page.getByText('Good to have you, FernAsh').waitFor();

  await goOnTo(page, 'What Do You Play?');
  await installDiceThrone(page, service);
  await goOnTo(page, 'Characters Owned');
  await page.getByRole('button', { name: 'Santa & Krampus' }).click();
  // Two clicks make three characters, because the button for Santa and Krampus stands for both:
  // krampus, santa and loki.
  await page.getByRole('button', { name: 'Loki' }).click();
  await page.getByText('3 characters selected').waitFor();
  // Reloading in the middle of the welcome steps shows that the selection doesn't live in the
  // page's memory alone.
  await page.reload();
  await page.getByText('3 characters selected').waitFor();
  await goOnTo(page, 'What Should Be in Your Shot');
  await goOnTo(page, 'Camera Ratio & Quality');
  await goOnTo(page, 'Finding a Match');
  await goOnTo(page, 'Be Nice. Be Cool. Be Respectful.');
  await goOnTo(page, 'Almost There!');
  await page.getByRole('checkbox', { name: 'I understand' }).check();
  await page.getByRole('button', { name: 'Go to Home' }).click();

  await accountOf(page, 'FernAsh').waitFor();
  await page.getByText(VERIFY_BANNER_TEXT).waitFor({ state: 'hidden' });
  // A function, so that each check looks the account up afresh.
  const account = () => service.use(accounts).named('FernAsh');
  const choices = {
    accountIntent: 'player',
    preferredGames: ['DICE_THRONE'],
    safetyCaptureConsentVersion: '1',
    player: { collection: ['krampus', 'loki', 'santa'] },
  };
  // The last choices may still be on their way to the service, so this waits for them before the
  // application quits.
  await expect.poll(account).toMatchObject(choices);
  await quit();

  const { page: nextPage } = await quillmoor.start();
  await accountOf(nextPage, 'FernAsh').waitFor();
  // Compared once more, as the restart must not reset or overwrite the choices.
  expect(account()).toMatchObject(choices);
  // A width above zero means that the picture from the installed pack could be loaded and decoded
  // after the restart.
  const [width] = await sizeOfPicture(nextPage, 'pack-asset://dice-throne/images/loki/portrait.jpg');
  expect(width).toBeGreaterThan(0);
});

test('the welcome steps lead a shop owner to the form for new shops', async () => {
  const service = await startTestService();
  const { page } = await install(service.origin).start();
  await signUp(page, 'BramHollow');
  await page.getByRole('button', { name: 'Continue browsing' }).click();
  await page.getByText('Good to have you, BramHollow').waitFor();
  // The path for shop owners is shorter: after the question about games it goes straight to the
  // rules of conduct, without heroes or cameras.
  await goOnTo(page, 'What Do You Play?');
  await page.getByRole('button', { name: 'Shop owner only' }).click();
  await goOnTo(page, 'Be Nice. Be Cool. Be Respectful.');
  await page.getByRole('button', { name: 'Finish' }).click();
  await page.getByRole('heading', { name: 'Submit your shop' }).waitFor();
  expect(service.use(accounts).named('BramHollow')?.accountIntent).toBe('shop');
});

async function signUp(page: Page, username: string): Promise<void> {
  await page.getByRole('button', { name: 'Create Account' }).click();
  await page.getByLabel('Username', { exact: true }).fill(username);
  await page.getByLabel('Email').fill(`${username.toLowerCase()}@example.com`);
  await page.getByLabel('Password', { exact: true }).fill('three-acorns-and-a-die');
  await page.getByLabel('Confirm password').fill('three-acorns-and-a-die');
  await page.getByLabel('Birth month').selectOption('April');
  await page.getByLabel('Birth day').selectOption('23');
  await page.getByLabel('Birth year').selectOption('1991');
  await page.getByRole('checkbox', { name: 'I agree to' }).check();
  await page.getByRole('button', { name: 'Create account', exact: true }).click();
  // Waiting here ensures that the registration has gone through before a caller looks for the
  // email.
  await page.getByRole('heading', { name: 'Check your email' }).waitFor();
}

async function openLinkInEmail(service: LocalService, address: string): Promise<void> {
  const [email] = service.use(outbox).sentTo(address);
  const answer = await fetch(email?.link ?? '');
  expect(await answer.text()).toContain('Your email address is confirmed');
}

async function goOnTo(page: Page, heading: string): Promise<void> {
  await page.getByRole('button', { name: 'Next' }).click();
  await page.getByRole('heading', { name: heading }).waitFor();
}

async function installDiceThrone(page: Page, service: LocalService): Promise<void> {
  // Must be set before the installation begins. A fast download could be over before the progress
  // bar is seen between zero and its end.
  service.use(packs).setDownloads('slow');
  await page.getByRole('button', { name: 'Dice Throne' }).click();
  await page.getByRole('button', { name: 'Install 1 Game' }).click();
  const progress = page.getByRole('progressbar', { name: 'Dice Throne' });
  // A missing attribute is null, which becomes 0, so polling goes on until real progress is
  // reported.
  await expect.poll(async () => Number(await progress.getAttribute('aria-valuenow'))).toBeGreaterThan(0);
  await progress.waitFor({ state: 'hidden' });
  await page.getByRole('button', { name: 'Select games to install' }).waitFor();
}
