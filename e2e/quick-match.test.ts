/*
 * Puts two players into the queue for a match, after one of them has crashed while searching
 * there. The crashed player's installation is started a second time, and both players then accept
 * the match and go through the draft to the table. The service's clock is moved by hand, so the
 * test does not sit through the waiting time.
 */
import type { Page } from 'playwright-core';
import { test } from 'vitest';
import { clock } from '../service/core/clock';
import { signInAs, startTestService } from '../service/testing/visitors';
import { HERO_ROSTER } from '../shared/codex/roster';
import { SECOND_MS } from '../shared/lib/dates';
import { install } from './application';
import { fakeCameras } from './fake-cameras';
import { draftToTable, findHeroMatch } from './match-pages';
import { press, signIn } from './pages';

const isSearching = (page: Page) =>
  page.getByRole('heading', { name: 'Searching for opponent...' }).waitFor();

test('a player whose application crashed in the queue can search again and gets to a match', async () => {
  const service = await startTestService();
  const cameras = fakeCameras(2);
  const own = install(service.origin, ['dice-throne']);
  // Gives the player four heroes directly in the service, before the page signs in and could load
  // the collection.
  signInAs(service, 'WardenHollis').player.collection = HERO_ROSTER.slice(0, 4).map(({ slug }) => slug);
  const { page: hollis } = await install(service.origin, ['dice-throne']).start(cameras);
  await signIn(hollis, 'WardenHollis');

  const queued = await own.start(cameras);
  await signIn(queued.page, 'JuniperVale');
  await findHeroMatch(queued.page);
  await isSearching(queued.page);
  // Killed instead of quit, so the application cannot take its player out of the queue in an
  // orderly way.
  await queued.kill();

  // No match must be offered with a player who has left.
  await findHeroMatch(hollis);
  // Still searching means that the crashed player's old entry has not led to a match.
  await isSearching(hollis);
  service.use(clock).advance(30 * SECOND_MS);
  // There is no sign-in here: the same installation has to remember the player from before the
  // crash.
  const { page: juniper } = await own.start(cameras);
  await findHeroMatch(juniper);
  for (const page of [hollis, juniper]) await press(page, 'Accept Match');
  await juniper.getByRole('list', { name: 'Draft progress' }).waitFor();
  await draftToTable(service, hollis, juniper);
});
