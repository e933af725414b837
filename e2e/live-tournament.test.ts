/*
 * Plays an online tournament to its end with a host and two players, one of them in an
 * installation that is killed and started again midway. The host's page moves the tournament on by
 * creating it, starting both rounds and settling a dispute, while the players wait for the button
 * that takes them to their table. Some results are given at the table and some on the tournament
 * screen, so pages change between the two.
 */
import type { Page } from 'playwright-core';
import { expect, test } from 'vitest';
import { SECOND_MS } from '#shared/lib/dates';
import { clock } from '../service/core/clock';
import { startTestService } from '../service/testing/visitors';
import { seriousProblems } from './accessibility';
import { install } from './application';
import { fakeCameras } from './fake-cameras';
import { beginMatchUnchecked, chooseFromMenu } from './match-pages';
import { follow, press, signIn, visit } from './pages';
import { openWindow } from './windows';

/**
 * Needs the code of a tournament that the host has already created. Three heroes are added before
 * joining, and the function returns once the player is in the tournament's lobby.
 */
async function join(page: Page, code: string): Promise<void> {
  await visit(page, '/lobbies', 'Lobbies');
  await page.getByRole('link', { name: 'Live Tournaments →' }).click();
  await press(page, 'Join a Tournament');
  await page.getByLabel('Code').fill(code);
  for (const hero of ['Monk', 'Moon Elf', 'Ninja']) {
    await page.getByPlaceholder('Character slug...').fill(hero);
    await press(page, 'Add');
  }
  await press(page, 'Join Tournament');
  await page.getByRole('heading', { name: 'Tournament Lobby' }).waitFor();
}

/**
 * Waits for the address of a tournament table: T, six characters from A to Z or 2 to 9, then R and
 * M with one digit each. "#/game/TAB2C3DR1M1" fits.
 */
const atTable = (page: Page) => page.waitForURL(/#\/game\/T[A-Z2-9]{6}R\dM\d$/);

async function goToTable(page: Page): Promise<void> {
  await press(page, 'Ready! Enter Match');
  await atTable(page);
}

test('a host runs an online tournament to its winner, with a crashed player and a disputed result', async () => {
  const service = await startTestService();
  // Kept because the same installation is started twice. No sign-in follows the second start, so
  // the session has to survive the kill.
  const application = install(service.origin);
  const [host, marlo, { page: first, kill }] = await Promise.all([
    openWindow(service, 'WardenHollis'),
    openWindow(service, 'MarloTinderbox', { cameras: 1 }),
    application.start(fakeCameras(1)),
  ]);
  await signIn(first, 'JuniperVale');

  await visit(host, '/tournament/lobby', 'Tournament');
  await press(host, 'Host a Tournament');
  await press(host, 'Create Tournament');
  const code = await host.locator('code').innerText();
  await join(first, code);
  await join(marlo, code);
  service.wakeCompanions(20);
  service.use(clock).advance(SECOND_MS);
  await follow(host, '/');
  // Reloading here and again after the start checks that the host gets back to the tournament
  // without anything held in the page's memory.
  await host.reload();
  await host.getByText('Your tournament goes on').click();
  await press(host, 'Start Tournament');
  await host.getByRole('heading', { name: 'Host Dashboard' }).waitFor();
  await host.reload();
  await press(host, 'Start Round');
  await Promise.all([goToTable(first), goToTable(marlo)]);

  // The host can watch every table and is heard there.
  await follow(host, '/tournament');
  for (const name of ['JuniperVale', 'MarloTinderbox']) {
    // The button's name begins with Watch and has the player's name somewhere after it, so one
    // pattern serves for both players.
    await press(host, new RegExp(`^Watch .*${name}`));
    await host.locator(`video[aria-label="${name}"]`).waitFor();
  }
  await follow(host, '/tournament/host');
  expect(await seriousProblems(host, 'main')).toEqual([]);
  await press(host, 'GG');
  await first.getByText('Host triggered GG').waitFor();

  // Noted before the kill, to check that Rejoin leads to the same table and not just to some
  // table.
  const table = new URL(first.url()).hash;
  await kill();
  const { page: juniper } = await application.start(fakeCameras(1));
  await juniper.getByRole('dialog').getByRole('button', { name: 'Rejoin' }).click();
  await atTable(juniper);
  expect(new URL(juniper.url()).hash).toBe(table);

  // One player ends the match at the table, the other one on the tournament screen.
  await beginMatchUnchecked(service, juniper);
  await chooseFromMenu(juniper, 'I Won');
  await press(juniper, 'Back to Tournament');
  await follow(marlo, '/tournament');
  expect(await seriousProblems(marlo, 'main')).toEqual([]);
  await press(marlo, 'I Won');
  await press(host, 'Start Round');
  await Promise.all([goToTable(juniper), goToTable(marlo)]);

  await Promise.all([juniper, marlo].map((page) => follow(page, '/tournament')));
  await press(juniper, 'I Won');
  // A claim and a dispute leave the result open until the host decides, here against the player
  // who claimed the win.
  await press(marlo, 'Dispute');
  await press(host, 'MarloTinderbox wins');
  for (const page of [host, juniper, marlo]) await page.getByText('Winner: MarloTinderbox').waitFor();
});
