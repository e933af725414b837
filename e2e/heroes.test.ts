/*
 * Takes one signed-in player through a page for picking two characters, the matchup analysis and
 * the tier list. The tier list steps depend on each other: the rating given by dragging has to
 * exist before the reload, the vote button and the removal can be checked.
 */
import { expect, test } from 'vitest';
import { startTestService } from '../service/testing/visitors';
import { install } from './application';
import { heroesCome, signIn, visit } from './pages';

test('a player compares two heroes, rates one and removes the rating', async () => {
  const service = await startTestService();
  const { page } = await install(service.origin, ['dice-throne']).start();
  await signIn(page, 'JuniperVale');
  await heroesCome(page);

  await page.getByRole('link', { name: 'Square Up' }).click();
  for (const [side, hero] of [
    ['Character 1', 'Paladin'],
    ['Character 2', 'Samurai'],
  ] as const) {
    const choice = page.getByRole('region', { name: side });
    // Types three letters, "Pal" and then "Sam", so each hero has to be found by the beginning of
    // the name.
    await choice.getByRole('searchbox').fill(hero.slice(0, 3));
    await choice.getByRole('button', { name: hero }).click();
  }
  await page.getByRole('heading', { name: 'How to Counter Samurai' }).waitFor();

  await visit(page, '/encyclopedia/matchups', 'Matchup Analysis');
  await page.getByRole('button', { name: 'Select Character A' }).click();
  await page.getByRole('button', { name: 'Barbarian Moon Elf' }).click();
  await page.getByText('Two missed blows and the Barbarian is out of ideas.').waitFor();

  await heroesCome(page);
  // Locators are resolved anew at each use, so these two can be declared before the list is open
  // and still work after the reload.
  const unrated = page.getByRole('region', { name: 'Unrated' }).getByRole('button', { name: 'Paladin' });
  const best = page.getByRole('region', { name: 'Tier S' }).getByRole('button', { name: 'Paladin' });
  const openOwnList = async () => {
    await page.getByRole('tab', { name: 'Tier List' }).click();
    await page.getByRole('tab', { name: 'My list' }).click();
  };
  await openOwnList();
  await unrated.dragTo(page.getByRole('region', { name: 'Tier S' }));
  await best.waitFor();

  // The list was saved on the service, and is also shown on the hero's page.
  await page.reload();
  await openOwnList();
  await best.waitFor();
  await page.getByRole('tab', { name: 'Community' }).click();
  await page.getByRole('button', { name: 'Paladin' }).click();
  const vote = page.getByRole('button', { name: 'Rate S' });
  // The pressed state may appear later than the button. It has to be there before the click,
  // because the click is meant to take back an existing rating, not to give one.
  await expect.poll(() => vote.getAttribute('aria-pressed')).toBe('true');
  await vote.click();

  await openOwnList();
  await unrated.waitFor();
});
