/*
 * Takes a player through sign-in, a restart, an outage and signing out, and then signs in another
 * player on the same installation. The two helpers of the first test depend on their order:
 * `sitOutAnOutage` leaves the player signed in and online, which `makeRoomForTheNextPlayer` needs.
 * The second test searches the files of the data directory itself and kills the browser, so that
 * an orderly exit cannot save the settings.
 */
import { readdirSync, readFileSync } from 'node:fs';
import { join } from 'node:path';
import type { Page } from 'playwright-core';
import { expect, test } from 'vitest';
import { players } from '../service/players/players';
import { presence } from '../service/realtime/presence';
import { rootNamespace } from '../service/realtime/root-namespace';
import type { LocalService } from '../service/service';
import { startTestService } from '../service/testing/visitors';
import { install, processesOf } from './application';
import {
  accountOf,
  connection,
  fillInSignIn,
  pressSignIn,
  signIn,
  signOut,
  tells,
  visit,
  watchFor,
} from './pages';

test('a player stays signed in after a restart, reconnects after an outage, and signing out removes their data', async () => {
  const service = await startTestService();
  const quillmoor = install(service.origin);
  const firstRun = await quillmoor.start();
  await signIn(firstRun.page, 'JuniperVale');
  await firstRun.quit();

  const { page } = await quillmoor.start();
  // An error thrown in the page does not make a Playwright action fail, so errors are collected
  // through both helpers and compared with an empty list at the end.
  const errors: Error[] = [];
  page.on('pageerror', (error) => errors.push(error));
  await accountOf(page, 'JuniperVale').waitFor();
  await sitOutAnOutage(page, service);
  await makeRoomForTheNextPlayer(page, service);
  expect(errors).toEqual([]);
});

test('settings are written to disk shortly after each change', async () => {
  const quillmoor = install((await startTestService()).origin);
  const { page, browser } = await quillmoor.start();
  // The second value replaces the first under the same key, which shows that later changes reach
  // the disk too and not just the first one.
  for (const choice of ['the first choice', 'the second choice']) {
    await page.evaluate((text) => localStorage.setItem('choice', text), choice);
    await expect.poll(() => isInFiles(choice, quillmoor.dataDir)).toBe(true);
  }
  // The browser's own process comes first in the list. SIGKILL cannot be handled, so the process
  // gets no chance to write anything more, and the next start finds only what was already in the
  // files.
  const [browserProcess] = await processesOf(browser);
  process.kill(Number(browserProcess), 'SIGKILL');
  const next = await quillmoor.start();
  expect(await next.page.evaluate(() => localStorage.getItem('choice'))).toBe('the second choice');
});

async function sitOutAnOutage(page: Page, service: LocalService): Promise<void> {
  await service.close();
  // The page has to notice the outage before the service returns. Without this wait, 'Online'
  // below could still be the state from before the outage.
  await connection(page, 'Connecting').waitFor();
  await service.reopen();
  await connection(page, 'Online').waitFor();
  await visit(page, '/leaderboard', 'LEADERBOARDS');
  await accountOf(page, 'JuniperVale').waitFor();
}

async function makeRoomForTheNextPlayer(page: Page, service: LocalService): Promise<void> {
  const { juniper, newt, thistle } = service.use(players).cast;
  const { isOnline } = service.use(presence);
  // Produces a notice meant for this player alone, whose text is one of the traces that the next
  // player must not see.
  await tells(page, "You've been muted", async () => {
    service.use(rootNamespace).io.to(juniper.id).emit('chat:muted', {});
  });
  const token = await page.evaluate(() => localStorage.getItem('vyr_authToken') ?? '');
  // Collected before signing out, while the token can still be read from the page.
  const traces = [juniper.displayName, juniper.id, thistle.displayName, "You've been muted", token];

  await signOut(page, juniper.displayName);
  await fillInSignIn(page, newt.displayName);
  // Watching begins before the next player signs in and is evaluated at the very end, so a trace
  // that appears for a moment in between counts as well.
  const shownTraces = await watchFor(page, traces);
  // This must come before the service closes. Closing it would end the connection anyway and hide
  // a client that stayed connected after signing out.
  await expect.poll(() => isOnline(juniper)).toBe(false);

  await service.close();
  await pressSignIn(page);
  await page.getByRole('alert').getByText('Server unavailable — check your connection').waitFor();
  await service.reopen();
  // Nothing is filled in again, so the form has to keep its entries after the failed attempt.
  await pressSignIn(page);
  await accountOf(page, newt.displayName).waitFor();
  await connection(page, 'Online').waitFor();
  await page.getByRole('button', { name: 'Find friends' }).waitFor();

  const stored = await page.evaluate(() => JSON.stringify(localStorage));
  // Finding the new player's id proves that the storage is in use, so the missing traces are not
  // due to an empty store. The filter below names the traces that remain if the test fails.
  expect(stored).toContain(newt.id);
  expect(traces.filter((trace) => stored.includes(trace))).toEqual([]);
  expect(await shownTraces()).toEqual([]);
  expect([isOnline(newt), isOnline(juniper)]).toEqual([true, false]);
}

/**
 * Compares bytes, so binary files can be searched too. The text is found only if it is stored in
 * one piece as UTF-8.
 */
function isInFiles(text: string, dir: string): boolean {
  const files = readdirSync(dir, { recursive: true, withFileTypes: true }).filter((entry) => entry.isFile());
  return files.some(({ parentPath, name }) => readFileSync(join(parentPath, name)).includes(text));
}
