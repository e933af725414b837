import { expect, onTestFinished, test } from 'vitest';
import { startTestService } from '../service/testing/visitors';
import { install } from './application';
import { fakeCameras } from './fake-cameras';
import { beginMatch, follow, signIn } from './pages';

/** Somebody who is alone on the machine, but for the made-up players. */
async function playAlone(pack: string) {
  const service = await startTestService();
  onTestFinished(service.wakeCompanions());
  const { page } = await install(service.origin, [pack]).start(fakeCameras(1));
  await signIn(page, 'JuniperVale');
  const press = (name: string | RegExp) => page.getByRole('button', { name, exact: true }).click();
  const choose = async (item: string) => {
    await press('Menu');
    await page.getByRole('menuitem', { name: item }).click();
  };
  return { page, press, choose };
}

test('a card game is played from the roll-off to the rematch', async () => {
  const { page, press, choose } = await playAlone('mtg');
  await follow(page, '/matchmaking');
  await page.getByRole('radio', { name: /Magic/ }).click();
  await press('Continue to Deck');
  await page.getByRole('radio').or(page.getByRole('checkbox')).last().check();
  await press('Confirm Deck');
  await press('Find Match');
  await press('Accept Match');
  await beginMatch(page);

  await press(/^Roll Off/);
  await choose('Who goes first');
  const outcome = page.getByText(/Wins? the Roll-Off/);
  const submit = page.getByRole('button', { name: /^Submit/ });
  // Two players who throw the same throw again.
  while (!(await outcome.isVisible())) await submit.or(outcome).click();
  const life = page.getByRole('region', { name: 'Scores' }).getByRole('status').first();
  const before = Number(await life.textContent());
  await page.getByRole('group', { name: 'JuniperVale: Life' }).getByRole('button', { name: 'Less' }).click();
  await expect.poll(() => life.textContent()).toBe(String(before - 1));

  const cards = page.getByRole('region', { name: 'Your card lookup' });
  await cards.getByRole('searchbox').fill('spare');
  await cards.getByRole('button', { name: 'Travelling Spare Key' }).click();
  await cards.getByRole('button', { name: 'Pin', exact: true }).click();
  await cards.getByRole('button', { name: 'Close' }).click();
  await cards.getByRole('button', { name: 'Pinned 1' }).waitFor();

  await choose('I Won');
  await page.getByRole('heading', { name: 'Victory!' }).waitFor();
  const room = page.url();
  await press('Rematch');
  await page.getByRole('heading', { name: 'Match Starting' }).waitFor();
  expect(page.url()).not.toBe(room);
});

test('two heroes fight until one gives in', async () => {
  const { page, press, choose } = await playAlone('dice-throne');
  await follow(page, '/matchmaking');
  await press('Continue to Roster');
  await press('Auto Fill');
  await press('Confirm Roster');
  await press('Find Match');
  await press('Accept Match');
  await page.getByRole('list', { name: 'Draft progress' }).waitFor();

  // Whatever the draft asks for: something to choose, then the one thing to do with it.
  const choice = page.locator('button.is-selectable:not(.is-chosen), .qlmr-draft__choices button').first();
  const action = page.getByRole('region', { name: 'Draft actions' }).getByRole('button');
  while (!/#\/game\/[A-Z2-9]{4}$/.test(page.url())) {
    const isReady = await action.isEnabled({ timeout: 100 }).catch(() => false);
    const next = !isReady && (await choice.isVisible()) ? choice : action;
    await next.click({ timeout: 1000 }).catch(() => {});
  }
  await beginMatch(page);

  const effects = page.getByRole('region', { name: 'Effects' });
  const more = effects.getByRole('group', { name: 'Damage' }).getByRole('button', { name: 'More' });
  await more.click({ clickCount: 6, delay: 20 });
  await effects.getByRole('button', { name: 'Send', exact: true }).click();
  const theirs = page.getByRole('status', { name: /^Health of (?!you)/ });
  await expect.poll(async () => Number(await theirs.textContent()), { timeout: 30_000 }).toBeLessThan(50);
  await choose('I Lost');
  await page.getByRole('heading', { name: 'Defeat' }).waitFor();
});
