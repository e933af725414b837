/*
 * Checks the rules and the game library in three tests, each with its own service and
 * installation. The first goes from a search hit to a copied link and back to the section, the
 * second follows the rules panel while the page next to it changes, and the third takes a pack
 * through download, update and removal. In the third, new releases appear on the service while the
 * application runs, and the library is left and opened again before each update.
 */
import type { Locator } from 'playwright-core';
import { expect, test } from 'vitest';
import { packs } from '../service/content/packs/packs';
import { startTestService } from '../service/testing/visitors';
import { install } from './application';
import { follow, heroesCome, signIn, tells, visit } from './pages';

test('a rule is found by search, and its copied link opens it', async () => {
  const service = await startTestService();
  const { page } = await install(service.origin).start();
  await signIn(page, 'JuniperVale');
  await visit(page, '/rules?game=MTG', 'Magic: The Gathering RULES');
  await page.getByRole('searchbox', { name: 'Search rules' }).fill('empty library');
  await page.getByText('1 section found').waitFor();
  await tells(page, 'Link copied', () => page.getByRole('link', { name: 'Losing' }).click());

  await visit(page, '/encyclopedia', 'CODEX');
  // Pages may not read the clipboard, but the test can paste it into a field.
  const field = page.getByRole('textbox', { name: 'Search', exact: true });
  await field.press('ControlOrMeta+V');
  // The copied link is a full URL, but follow takes the route without the "#": "#/rules" would
  // become "/rules".
  await follow(page, new URL(await field.inputValue()).hash.slice(1));
  // Polled because the page may still be scrolling to the section.
  await expect.poll(() => isInView(page.locator('#losing a'))).toBe(true);
});

test('the rules panel opens next to a hero, and stays open while browsing the codex', async () => {
  const service = await startTestService();
  const { page } = await install(service.origin, ['dice-throne']).start();
  await signIn(page, 'JuniperVale');
  await heroesCome(page);
  const officialRules = page.getByRole('complementary', { name: 'Official rules' });
  // Compares just the end of the link's address, so whatever comes before "#hero/barbarian"
  // doesn't matter.
  const isAt = (address: string) => officialRules.locator(`a[href$="${address}"]`).first().waitFor();

  await page.getByRole('option', { name: 'Barbarian' }).click();
  await isAt('#hero/barbarian');
  await page.getByRole('button', { name: 'Close hero details' }).click();
  await page.getByRole('tab', { name: 'Tier List' }).click();
  // Still the Barbarian: neither closing the details nor changing the tab resets the panel.
  // Choosing another hero does.
  await isAt('#hero/barbarian');
  await page.getByRole('button', { name: 'Paladin' }).first().click();
  await isAt('#hero/paladin');
  await visit(page, '/game-library', 'GAME LIBRARY');
  await officialRules.waitFor({ state: 'detached' });
});

test('a game is installed, updated and removed in the library', async () => {
  const service = await startTestService();
  const { page } = await install(service.origin).start();
  await signIn(page, 'JuniperVale');
  await visit(page, '/game-library', 'GAME LIBRARY');
  // The item is chosen by the heading inside it, so that command presses the buttons of this game
  // and not those of another one in the list.
  const magic = page.getByRole('listitem').filter({ has: page.getByRole('heading', { name: 'Magic' }) });
  const command = (name: string) => magic.getByRole('button', { name, exact: true });
  await command('Download').click();
  await magic.getByText('Installed').waitFor();

  service.use(packs).release('mtg', '1.1.0');
  await visit(page, '/rules?game=MTG', 'Magic: The Gathering RULES');
  await visit(page, '/game-library', 'GAME LIBRARY');
  await command('Update').click();
  await magic.getByText('v1.1.0', { exact: true }).waitFor();
  // With the newest release installed there is nothing left to update, so the button has to
  // disappear.
  await command('Update').waitFor({ state: 'detached' });

  // Removing a pack cancels its running download.
  service.use(packs).release('mtg', '1.2.0');
  // Slow downloads leave time to press Remove while the update is still running.
  service.use(packs).setDownloads('slow');
  await visit(page, '/rules?game=MTG', 'Magic: The Gathering RULES');
  await visit(page, '/game-library', 'GAME LIBRARY');
  await command('Update').click();
  await magic.getByText('Downloading').waitFor();
  await command('Remove').click();
  await page.getByRole('button', { name: 'Uninstall' }).click();
  await command('Download').waitFor();
});

/** Whether the centre of the element is visible without scrolling and not covered. */
async function isInView(element: Locator): Promise<boolean> {
  // Runs in the page. With left 100 and width 40, the point tested is at x = 120. elementFromPoint
  // gives the topmost element there, or null outside the viewport, and contains answers false for
  // null. A hit on a child of the element counts as visible.
  return element.evaluate((found) => {
    const { left, top, width, height } = found.getBoundingClientRect();
    return found.contains(document.elementFromPoint(left + width / 2, top + height / 2));
  });
}
