/*
 * Checks how the application's processes start and end, when it is started twice and when one of
 * its processes is killed. Both tests call `start` again on the same installation, because the
 * second run has to cope with what the first one left or still holds.
 */
import type { Page } from 'playwright-core';
import { expect, test } from 'vitest';
import type { DesktopBridge } from '#shared/bridge/protocol';
import { startTestService } from '../service/testing/visitors';
import { install, isRunning, processesOf } from './application';

/** Exists only in the page. */
declare const desktopBridge: DesktopBridge;

test('a second start exits and restores the window of the first', async () => {
  const quillmoor = install((await startTestService()).origin);
  const { page } = await quillmoor.start();
  await page.evaluate(() => desktopBridge.window.minimize());
  await expect.poll(() => windowState(page)).toBe('minimized');

  // The second process ends before it has a page, so `start` rejects. Code 0 tells this orderly
  // exit from a crash.
  await expect(quillmoor.start()).rejects.toThrow('The application exited with code 0');
  await expect.poll(() => windowState(page)).toBe('normal');
});

/**
 * Asks the browser over the DevTools protocol. Without a target id, the answer is about the window
 * of the page that the session belongs to.
 */
async function windowState(page: Page) {
  const session = await page.context().newCDPSession(page);
  const { bounds } = await session.send('Browser.getWindowForTarget');
  return bounds.windowState;
}

test.each([
  ['main process', 0],
  ['browser', 1],
])('after the %s is killed, no process is left and the next start works', async (_, victim) => {
  const quillmoor = install((await startTestService()).origin);
  const { mainProcess, browser } = await quillmoor.start();
  // The order matters: index 0 is the main process and index 1 the browser, as in the table above.
  // The list is taken before the kill, so that it names the processes that have to disappear.
  const processes = [Number(mainProcess.pid), ...(await processesOf(browser))];
  process.kill(Number(processes[victim]), 'SIGKILL');
  await expect.poll(() => processes.filter(isRunning)).toEqual([]);

  const { page } = await quillmoor.start();
  await page.locator('form').getByRole('button', { name: 'Sign In' }).waitFor();
});
