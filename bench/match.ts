/*
 * Measures a match between two players with fake cameras: how soon an update shows, the longest
 * frame meanwhile, and the work of the idle page. Both players join one room during the setup, and
 * all rounds go on in the same match. In each round `other` sends an effect, and everything is
 * measured on the page of `watched`.
 */
import { setTimeout as wait } from 'node:timers/promises';
import type { Page } from 'playwright-core';
import { install } from '../e2e/application';
import { fakeCameras } from '../e2e/fake-cameras';
import { beginMatch, openRoom, planEffect, sendEffects } from '../e2e/match-pages';
import { follow, signIn } from '../e2e/pages';
import { framesToChange, noticeArrivals } from './arrivals';
import { watchFrames } from './frames';
import type { Measurement } from './measurement';

const WATCHED_MS = 3000;

/** The share of time that the main thread of an idle page spends working, not counting time without a CPU. */
async function loadOf(page: Page): Promise<number> {
  const session = await page.context().newCDPSession(page);
  await session.send('Performance.enable');
  const workedFor = async () => {
    const { metrics } = await session.send('Performance.getMetrics');
    // Without this metric the load becomes NaN, which the report counts as missed, whereas 0 would
    // pass.
    return metrics.find(({ name }) => name === 'ThreadTime')?.value ?? Number.NaN;
  };
  const before = await workedFor();
  await wait(WATCHED_MS);
  const load = ((await workedFor()) - before) / WATCHED_MS;
  await session.detach();
  // Seconds of work per millisecond watched become milliseconds per second: 0.3 s of work in 3000
  // ms is 0.0001, hence 100.
  return load * 1_000_000;
}

export const match: Measurement = {
  name: 'A match with both pictures moving',
  aims: {
    'updates shown after': { atMost: 1, unit: 'frames' },
    'longest frame of the page': { atMost: 50, unit: 'ms' },
    'work in a second': { atMost: 200, unit: 'ms' },
  },

  async prepare(service) {
    openRoom(service, 'BNCH', { gameType: 'DICE_THRONE', format: 'select-hero', startingHealth: 50 });
    const come = async (name: string) => {
      const { page } = await install(service.origin).start(fakeCameras(1));
      await noticeArrivals(page, 'game:state');
      await signIn(page, name);
      await follow(page, '/game/BNCH');
      return page;
    };
    const [watched, other] = await Promise.all([come('JuniperVale'), come('MarloTinderbox')]);
    await beginMatch(watched, other);
    // Waits for the pictures on both pages, so that no round measures a match that is still
    // connecting.
    for (const page of [watched, other]) await page.getByText('LIVE', { exact: true }).first().waitFor();

    const log = watched.getByRole('button', { name: /^Health Log/ });
    return async () => {
      // Planned before the watcher starts, so that just the sending falls into the measured time.
      await planEffect(other, 'Draw', 1);
      const longestFrame = await watchFrames(watched);
      const frames = await framesToChange(log, () => sendEffects(other));
      // The order matters: the longest frame is read before `loadOf` watches the page for three
      // more seconds.
      return {
        'updates shown after': frames,
        'longest frame of the page': await longestFrame(),
        'work in a second': await loadOf(watched),
      };
    };
  },
};
