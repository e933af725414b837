/*
 * Plays a short match in the page against an opponent that is driven from the test process, then
 * follows its result through the breakdown, achievements, profile, replays and reels. The steps
 * build on one another: the pages visited later show what the match has left behind, and the reel
 * is cut from its replay. Opponent and service share one clock, but the opponent's pauses are
 * shortened.
 */
import { expect, onTestFinished, test } from 'vitest';
import { playAlong } from '../service/companions/at-the-table';
import { clock } from '../service/core/clock';
import { gameRooms } from '../service/rooms/game-rooms';
import { signInAs, startTestService } from '../service/testing/visitors';
import { beginMatchUnchecked, chooseFromMenu, planEffect, sendEffects } from './match-pages';
import { follow, press, tells, visit } from './pages';
import { openWindow } from './windows';

test('a finished match appears in the records at once, and can be replayed', async () => {
  const service = await startTestService();
  const page = await openWindow(service, 'MarloTinderbox', { cameras: 1 });
  const { player: marlo } = signInAs(service, 'MarloTinderbox');
  const { player: juniper, token } = signInAs(service, 'JuniperVale');
  // Fixes the heroes in advance, so that the profile and the replay can be searched for the Monk.
  const heroes = { [marlo.id]: 'monk', [juniper.id]: 'ninja' };
  service.use(gameRooms).open({ code: 'HEARTH', players: [marlo, juniper], terms: { heroes } });
  const { now, after, advance } = service.use(clock);
  // Divides the opponent's delays by 20, so a pause of 2000 ms takes 100 ms. Reading and advancing
  // the clock stay as they are.
  const time = { now, advance, after: (ms: number, task: () => void) => after(ms / 20, task) };
  // What `playAlong` returns runs when the test ends, even if it fails, so the opponent does not
  // outlive the test.
  onTestFinished(
    playAlong({ id: juniper.id, origin: service.origin, token, time, isMadeUp: () => false }, 'HEARTH', 0),
  );

  await follow(page, '/game/HEARTH');
  await beginMatchUnchecked(service, page);
  await planEffect(page, 'Damage', 1);
  await sendEffects(page);
  // The lookahead skips the status whose name goes on with 'you', which leaves the opponent's
  // health.
  const theirs = page.getByRole('status', { name: /^Health of (?!you)/ });
  // Polled, since the damage arrives after the effects are sent. Any value below 50 will do, so
  // the test does not depend on how much gets through.
  await expect.poll(async () => Number(await theirs.textContent())).toBeLessThan(50);
  await chooseFromMenu(page, 'I Won');
  await page.getByRole('heading', { name: 'Victory!' }).waitFor();

  await visit(page, '/game/breakdown', 'Game Over');
  await page.getByText('MarloTinderbox').first().waitFor();
  await visit(page, '/achievements', 'MarloTinderbox');
  await page.getByRole('listitem').filter({ hasText: 'First Blood Unlocked' }).waitFor();

  await follow(page, '/profile?tab=match-history');
  await page
    .getByRole('listitem')
    .filter({ hasText: /WIN.*Monk/ })
    .waitFor();
  await follow(page, '/profile?tab=heroes');
  await page.getByRole('button', { name: /Monk.*1W/ }).waitFor();

  await visit(page, '/replays', 'Replays');
  await page.getByRole('button', { name: /Monk.*WIN/ }).click();
  // Chosen before playing, so that the end of the replay comes sooner.
  await press(page, '4x');
  await press(page, 'Play');
  // The replay stops at the last event.
  await page.getByRole('button', { name: 'Play', disabled: true }).waitFor();
  await press(page, /^Save a Highlight Reel/);
  await page.getByLabel('Title').fill('That one hit');
  await tells(page, 'Reel saved!', () => press(page, 'Save Reel'));
  await visit(page, '/reels', 'Saved Reels');
  // The button carries the title of the reel, so this also shows that the title was saved.
  await press(page, 'Delete That one hit');
  await page.getByText('No saved reels').waitFor();
});
