/*
 * Takes one installed application through the sign-in page, the frame and each listed screen, and
 * gathers the accessibility problems by place. They are compared with an empty list only after the
 * walk, so a single failure names all affected screens. Redirects are checked afterwards, and page
 * errors are collected from before the sign-in to the end.
 */
import type { Page } from 'playwright-core';
import { expect, test } from 'vitest';
import { startTestService } from '../service/testing/visitors';
import { seriousProblems } from './accessibility';
import { install } from './application';
import { FULL_SCREENS, REDIRECTS, SCREENS_IN_THE_FRAME } from './client-paths';
import { follow, heroesCome, LOADING, signIn, visit } from './pages';

test('every path opens its screen, and axe-core finds no serious problems there in either theme', async () => {
  const service = await startTestService();
  const { page } = await install(service.origin, ['dice-throne']).start();
  const errors: Error[] = [];
  page.on('pageerror', (error) => errors.push(error));
  // Elements that are still fading in would fail the contrast check.
  await page.emulateMedia({ reducedMotion: 'reduce' });

  const problems = { 'the sign-in page': await seriousProblems(page, 'body') };
  await signIn(page, 'JuniperVale');
  await heroesCome(page);
  Object.assign(problems, { 'the frame': await seriousProblems(page, 'body') }, await walk(page));
  expect(Object.entries(problems).filter(([, found]) => found.length > 0)).toEqual([]);

  // The address is polled because a redirect may take effect only after `follow` has returned.
  for (const [path, end] of REDIRECTS) {
    await follow(page, path);
    await expect.poll(() => new URL(page.url()).hash, { message: path }).toBe(`#${end}`);
  }
  expect(errors).toEqual([]);
});

/** Returns the accessibility problems of all screens, by path. */
async function walk(page: Page): Promise<Record<string, string[]>> {
  const problems: Record<string, string[]> = {};
  const frame = page.getByRole('navigation', { name: 'Main' });
  for (const screens of [SCREENS_IN_THE_FRAME, FULL_SCREENS]) {
    for (const [path, heading] of screens) {
      await visit(page, path, heading);
      // Compares the list itself, not its content: screens of the first list must show the main
      // navigation, and full screens must hide it.
      expect(await frame.isVisible(), path).toBe(screens === SCREENS_IN_THE_FRAME);
      await page.locator(LOADING).first().waitFor({ state: 'detached' });
      problems[path] = await seriousProblems(page, 'main');
    }
  }
  return problems;
}
