import type { Page } from 'playwright-core';
import { expect, test } from 'vitest';
import { startTestService } from '../service/testing/visitors';
import { SCREENS_IN_THE_FRAME } from './client-paths';
import { follow, LOADING, visit } from './pages';
import { openWindow } from './windows';

/** So many links of one kind, such as those to players, tell whether all of them lead anywhere. */
const OF_A_KIND = 2;

/** The same for all links that differ only in what they are about. */
const kindOf = (hash: string) =>
  hash
    .replace(/\/[^/?]*(?:\d|-)[^/?]*|(?<=\/heroes)\/\w+/g, '/…')
    .replace(/=[^&]*(?:\d|-)[^&]*|(?<=section)=\w+/g, '=…');

/** What screens say in place of what isn't there. */
const DEAD = /not found|no longer exists|there is no such|(?:could not|failed to) load/i;

/** Looks like no other screen, so each link is followed from here. */
const NEUTRAL = ['/settings/camera', 'CAMERA & AUDIO SETUP'] as const;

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
    // The screen before stays until the next one has come.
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
])('every link that %s sees leads to what it names', async (name, screens) => {
  const page = await openWindow(await startTestService(), name);
  const errors: Error[] = [];
  page.on('pageerror', (error) => errors.push(error));
  expect(await deadLinks(page, screens)).toEqual([]);
  expect(errors).toEqual([]);
});
