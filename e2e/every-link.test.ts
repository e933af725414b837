import type { Page } from 'playwright-core';
import { expect, test } from 'vitest';
import { startTestService } from '../service/testing/visitors';
import { SCREENS_IN_THE_FRAME } from './client-paths';
import { follow, visit } from './pages';
import { openWindow } from './windows';

/** So many links of one kind, such as those to players, tell whether all of them lead anywhere. */
const OF_A_KIND = 2;

/** The same for all links that differ only in what they are about. */
const kindOf = (hash: string) =>
  hash.replace(/\/[^/?]*(?:\d|-)[^/?]*/g, '/…').replace(/=[^&]*(?:\d|-)[^&]*/g, '=…');

const linksOf = (page: Page) =>
  page.locator('a[href^="#/"]').evaluateAll((links) => links.map((link) => link.getAttribute('href') ?? ''));

/** What administrators see beside that. */
const CONSOLE = ['overview', 'reports', 'shops', 'players', 'orphans', 'demos', 'logs'].map(
  (view) => [`/organizer?tab=admin&view=${view}`, 'Run your tables'] as const,
);

/** Answers the links that lead to another screen than they name, or to none, by the screen that has them. */
async function deadLinks(
  page: Page,
  screens: readonly (readonly [path: string, heading: string])[],
): Promise<string[]> {
  const found = new Map<string, string>();
  const known = new Map<string, number>();
  for (const [path, heading] of screens) {
    await visit(page, path, heading);
    await page.locator('.qlmr-loading-line, .qlmr-skeleton').first().waitFor({ state: 'detached' });
    for (const link of await linksOf(page)) {
      const count = known.get(kindOf(link)) ?? 0;
      if (found.has(link) || count >= OF_A_KIND) continue;
      known.set(kindOf(link), count + 1);
      found.set(link, path);
    }
  }
  const dead: string[] = [];
  for (const [link, from] of found) {
    await follow(page, link.slice(1));
    const heading = page.getByRole('heading', { level: 1 }).first();
    await heading.waitFor();
    const hash = new URL(page.url()).hash;
    if (link === '#/') continue;
    const isLost = hash === '#/' || hash === '';
    const text = await page.locator('main').first().innerText();
    if (isLost || /^.{0,200}(?:not found|no such|is gone|doesn't exist)/is.test(text))
      dead.push(`${from}: ${link}`);
  }
  return dead;
}

test.each([
  ['JuniperVale', SCREENS_IN_THE_FRAME],
  ['WardenHollis', CONSOLE],
])('every link that %s sees leads to what it names', async (name, screens) => {
  const page = await openWindow(await startTestService(), name);
  const errors: Error[] = [];
  page.on('pageerror', (error) => errors.push(error));
  expect(await deadLinks(page, screens)).toEqual([]);
  expect(errors).toEqual([]);
});
