/*
 * Plays two whole matches with one real player against made-up ones: a card game up to its
 * rematch, and a hero game up to a concession. The tests drive the visible controls and leave the
 * shared steps, such as the draft and the camera checklist, to the helpers for match pages. Since
 * the opponent acts on its own, loops and polls take the place of a fixed sequence wherever its
 * moves matter.
 */
import { expect, onTestFinished, test } from 'vitest';
import { startTestService } from '../service/testing/visitors';
import { install } from './application';
import { fakeCameras } from './fake-cameras';
import {
  beginMatch,
  chooseFromMenu,
  draftToTable,
  findHeroMatch,
  planEffect,
  sendEffects,
} from './match-pages';
import { follow, press, signIn } from './pages';
import { openWindow } from './windows';

/** A service with made-up players who respond, for a test with a single real player. */
async function startServiceWithCompany() {
  const service = await startTestService();
  // `wakeCompanions` returns the function that ends their activity, which is run when the test
  // finishes, even if it fails.
  onTestFinished(service.wakeCompanions(20));
  return service;
}

test('a card game is played from the roll-off to the rematch', async () => {
  const page = await openWindow(await startServiceWithCompany(), 'JuniperVale', { cameras: 1 });
  await follow(page, '/matchmaking');
  await page.getByRole('radio', { name: /Magic/ }).click();
  await press(page, 'Continue to Deck');
  // Takes the last option, whether the page offers the decks as radio buttons or as checkboxes.
  await page.getByRole('radio').or(page.getByRole('checkbox')).last().check();
  await press(page, 'Confirm Deck');
  await press(page, 'Find Match');
  await press(page, 'Accept Match');
  await beginMatch(page);

  await press(page, /^Roll Off/);
  await chooseFromMenu(page, 'Who goes first');
  const outcome = page.getByText(/Wins? the Roll-Off/);
  // The loop below clicks whichever of the two appears first. If the outcome shows up after the
  // visibility check, the click lands on its text, and the loop ends instead of waiting for a
  // button that is gone.
  const submit = page.getByRole('button', { name: /^Submit/ });
  // Throw again after a tie.
  while (!(await outcome.isVisible())) await submit.or(outcome).click();
  const life = page.getByRole('region', { name: 'Scores' }).getByRole('status').first();
  // Read before the click, so the test doesn't depend on the starting life: 20 would have to
  // become 19.
  const before = Number(await life.textContent());
  await page.getByRole('group', { name: 'JuniperVale: Life' }).getByRole('button', { name: 'Less' }).click();
  await expect.poll(() => life.textContent()).toBe(String(before - 1));

  const cards = page.getByRole('region', { name: 'Your card lookup' });
  await cards.getByRole('searchbox').fill('spare');
  await cards.getByRole('button', { name: 'Travelling Spare Key' }).click();
  await cards.getByRole('button', { name: 'Pin', exact: true }).click();
  await cards.getByRole('button', { name: 'Close' }).click();
  await cards.getByRole('button', { name: 'Pinned 1' }).waitFor();

  await chooseFromMenu(page, 'I Won');
  await page.getByRole('heading', { name: 'Victory!' }).waitFor();
  // Kept for the comparison at the end, which shows that the rematch takes place at a different
  // address.
  const room = page.url();
  await press(page, 'Rematch');
  await page.getByRole('heading', { name: 'Match Starting' }).waitFor();
  expect(page.url()).not.toBe(room);
});

test('a hero match against a made-up player is played until one concedes', async () => {
  const service = await startServiceWithCompany();
  const { page } = await install(service.origin, ['dice-throne']).start(fakeCameras(1));
  await signIn(page, 'JuniperVale');
  await findHeroMatch(page);
  await press(page, 'Accept Match');
  await page.getByRole('list', { name: 'Draft progress' }).waitFor();
  await draftToTable(service, page);
  await beginMatch(page);

  await planEffect(page, 'Damage', 6);
  await sendEffects(page);
  // The lookahead leaves out the player's own health, which is labelled "you", so the opponent's
  // name needn't be known.
  const theirs = page.getByRole('status', { name: /^Health of (?!you)/ });
  const answer = page
    .getByRole('region', { name: 'Damage proposal' })
    .getByRole('button', { name: 'Confirm' });
  await expect
    .poll(async () => {
      // The opponent may propose damage first: confirm it.
      if (await answer.isVisible()) await answer.click();
      // Six damage would turn 50 into 44, but it counts only once the opponent has responded, so
      // the value is read again on each poll.
      return Number(await theirs.textContent());
    })
    .toBeLessThan(50);
  await chooseFromMenu(page, 'I Lost');
  await page.getByRole('heading', { name: 'Defeat' }).waitFor();
});
