/*
 * Connects real sockets to a test service and checks what the board sends on subscribing, on a new
 * arrival and after the listings have run out, and that an empty token is turned away.
 */
import { expect, test } from 'vitest';
import { DAY_MS } from '#shared/lib/dates';
import { clock } from '../core/clock';
import { connect, next, signInAs, startTestService } from '../testing/visitors';

test('the board tells its watchers who looks for a game and how many are around', async () => {
  const service = await startTestService();
  const watcher = connect(service, signInAs(service, 'JuniperVale').token);
  // Both listeners are in place before the subscription goes out, since the answers could
  // otherwise pass unheard.
  const listings = next(watcher, 'lfg:listings');
  const count = next(watcher, 'lfg:online_count');
  watcher.emit('lfg:subscribe', {});
  expect(await listings).toContainEqual(expect.objectContaining({ displayName: 'ThistleAndToast' }));
  const countBefore = Number(await count);

  // Set up before Marlo connects, for the same reason, and compared with the earlier count so that
  // the test doesn't depend on who else is around.
  const countWithMarlo = next(watcher, 'lfg:online_count');
  connect(service, signInAs(service, 'MarloTinderbox').token);
  expect(await countWithMarlo).toBe(countBefore + 1);

  // A day is well past the 120 minutes a listing lasts, and moving the clock saves the waiting.
  service.use(clock).advance(DAY_MS);
  const laterListings = next(watcher, 'lfg:listings');
  watcher.emit('lfg:subscribe', {});
  expect(await laterListings).toEqual([]);
});

test('nobody connects without a session', async () => {
  const service = await startTestService();
  expect(await next(connect(service, ''), 'connect_error')).toMatchObject({
    message: 'Sign in to continue.',
  });
});
