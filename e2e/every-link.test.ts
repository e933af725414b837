import type { Page } from 'playwright-core';
import { expect, test } from 'vitest';
import { startTestService } from '../service/testing/visitors';
import { SCREENS_IN_THE_FRAME } from './client-paths';
import { follow, LOADING, visit } from './pages';
import { openWindow } from './windows';

/** Number of links to follow of each kind (e.g. links to players), as a sample for all others. */
const OF_A_KIND = 2;

/** Replaces ids and other parameters in a link, so that links of the same kind become equal. */
const kindOf = (hash: string) =>
  hash
    .replace(/\/[^/?]*(?:\d|-)[^/?]*|(?<=\/heroes)\/\w+/g, '/…')
    .replace(/=[^&]*(?:\d|-)[^&]*|(?<=section)=\w+/g, '=…');

/** Texts of screens for something that doesn't exist. */
const DEAD = /not found|no longer exists|there is no such|(?:could not|failed to) load/i;

/** Each link is followed from this screen, which can't be confused with its target. */
const NEUTRAL = ['/settings/camera', 'CAMERA & AUDIO SETUP'] as const;

const linksOf = (page: Page) =>
  page.locator('a[href^="#/"]').evaluateAll((links) => links.map((link) => link.getAttribute('href') ?? ''));

/** Additional screens for administrators. */
const CONSOLE = ['overview', 'reports', 'shops', 'players', 'orphans', 'demos', 'logs'].map(
  (view) => [`/organizer?tab=admin&view=${view}`, 'Run your tables'] as const,
);

/** Returns the links that lead to a missing or wrong screen, with the screen on which they were found. */
async function deadLinks(
  page: Page,
  screens: readonly (readonly [path: string, heading: string])[],
): Promise<string[]> {
  const found = new Map<string, string>();
  const known = new Map<string, number>();
  for (const [path, heading] of screens) {
    await visit(page, path, heading);
    await page.locator(LOADING).first().waitFor({ state: 'detached' });
    for (const link of await linksOf(page)) {
      const count = known.get(kindOf(link)) ?? 0;
      if (found.has(link) || count >= OF_A_KIND) continue;
      known.set(kindOf(link), count + 1);
      found.set(link, path);
    }
  }
  const dead: string[] = [];
  for (const [link, from] of found) {
    const what = `${from} links to ${link}`;
    const { hash, text } = await screenBehind(page, link, what);
    if ((hash === '#/' && link !== '#/') || text === '' || DEAD.test(text))
      dead.push(`${what}, which leads to ${hash} and says: ${text}`);
  }
  return dead;
}

async function screenBehind(page: Page, link: string, what: string): Promise<{ hash: string; text: string }> {
  const [path, heading] = NEUTRAL;
  await visit(page, path, heading);
  if (link !== `#${path}`) {
    await follow(page, link.slice(1));
    // Wait until the previous screen has been replaced and nothing is loading.
    const unfinished = page.locator(`h1:has-text("${heading}"), ${LOADING}`);
    await expect.poll(() => unfinished.count(), { message: what }).toBe(0);
  }
  return page.evaluate(() => ({
    hash: location.hash,
    text: document.querySelector('main')?.textContent ?? '',
  }));
}

test.each([
  ['JuniperVale', SCREENS_IN_THE_FRAME],
  ['WardenHollis', CONSOLE],
])('every link that %s sees leads to an existing screen', async (name, screens) => {
  const page = await openWindow(await startTestService(), name);
  const errors: Error[] = [];
  page.on('pageerror', (error) => errors.push(error));
  expect(await deadLinks(page, screens)).toEqual([]);
  expect(errors).toEqual([]);
});
