/*
 * Runs the group finder through real socket connections and checks the subscription, the listings
 * and who may change them. Watchers join the board by subscribing, which also makes the service
 * send the current listings, so the tests subscribe again whenever they need a fresh snapshot.
 */
import type { Socket } from 'socket.io-client';
import { expect, test } from 'vitest';
import { DAY_MS } from '#shared/lib/dates';
import { clock } from '../core/clock';
import { connect, next, signInAs, startTestService } from '../testing/visitors';

test('open group finders receive new listings and the number of players online', async () => {
  const service = await startTestService();
  const watcher = await connect(service, signInAs(service, 'JuniperVale').token);
  const listings = next(watcher, 'lfg:listings');
  const count = next(watcher, 'lfg:online_count');
  watcher.emit('lfg:subscribe', {});
  expect(await listings).toContainEqual(expect.objectContaining({ displayName: 'ThistleAndToast' }));
  const countBefore = Number(await count);

  const countWithMarlo = next(watcher, 'lfg:online_count');
  // Not awaited, because the new count below arrives only once this connection exists.
  connect(service, signInAs(service, 'MarloTinderbox').token);
  expect(await countWithMarlo).toBe(countBefore + 1);

  // Listings last two hours. The samples are 34 and 6 minutes old at the start, so they run out
  // after 86 and 114 minutes, well within this day.
  service.use(clock).advance(DAY_MS);
  const laterListings = next(watcher, 'lfg:listings');
  watcher.emit('lfg:subscribe', {});
  expect(await laterListings).toEqual([]);
});

test('a player has one listing, which only they can remove', async () => {
  const service = await startTestService();
  const { token, player } = signInAs(service, 'JuniperVale');
  const author: Socket = await connect(service, token);
  const watcher = await connect(service, signInAs(service, 'MarloTinderbox').token);
  const board = async () => {
    const listings = next(watcher, 'lfg:listings');
    watcher.emit('lfg:subscribe', {});
    return listings;
  };
  // Besides giving the listings to compare with, this puts the watcher on the board, without which
  // it wouldn't hear of the new listing.
  const others = await board();

  // The message gets trimmed, the unknown hero dropped and the double one merged, which leaves
  // just the monk.
  const wish = { message: ' Anybody? ', mode: '2v2', characters: ['monk', 'nobody', 'monk'] };
  const shown = next(watcher, 'lfg:new');
  const { id } = await author.emitWithAck('lfg:create', wish);
  expect(await shown).toMatchObject({ id, playerId: player.id, message: 'Anybody?', characters: ['monk'] });
  await author.emitWithAck('lfg:create', { ...wish, message: 'x'.repeat(200) });
  // The same socket asks for the board next, so this attempt has been handled by the time the
  // listings come back.
  watcher.emit('lfg:remove', id);
  expect(await board()).toEqual([
    ...[others].flat(),
    expect.objectContaining({ id, message: 'x'.repeat(120) }),
  ]);

  const gone = next(watcher, 'lfg:removed');
  author.emit('lfg:remove', id);
  expect(await gone).toBe(id);
});

test("players who may not use webcam play can't create a listing", async () => {
  const service = await startTestService();
  const newcomer: Socket = await connect(service, signInAs(service, 'NewtAtDawn').token);
  const answer = await newcomer.emitWithAck('lfg:create', { message: 'Hi', mode: 'any', characters: [] });
  expect(answer).toMatchObject({ code: 'EMAIL_UNVERIFIED' });
});

test('a socket without a valid token is refused', async () => {
  const service = await startTestService();
  await expect(connect(service, '')).rejects.toThrow('Sign in to continue.');
});
