/*
 * Looks at one friendship from both sides, before and after one of the two connects and marks it
 * as a favourite.
 */
import { expect, test } from 'vitest';
import { connect, next, signInAs, startTestService } from '../testing/visitors';

test('friends see who is around and keep their favourites to themselves', async () => {
  const service = await startTestService();
  const juniper = signInAs(service, 'JuniperVale');
  const marlo = signInAs(service, 'MarloTinderbox');
  // The answer is keyed by player id, so one friend's entry can be picked out.
  const presenceOfMarlo = async () => (await juniper.call('GET /api/friends/presence')).body[marlo.player.id];

  expect(await presenceOfMarlo()).toMatchObject({ online: false, inGame: null, lfg: false });
  // Presence follows the live connection; signing in alone left the player offline above.
  await next(connect(service, marlo.token), 'connect');
  expect(await presenceOfMarlo()).toMatchObject({ online: true });

  const [friendship] = (await marlo.call('GET /api/friends')).body;
  expect(friendship).toMatchObject({ favorite: false, player: { displayName: 'JuniperVale' } });
  const request = `PATCH /api/friends/${friendship.friendshipId}/favorite` as const;
  await marlo.call(request, { favorite: true });
  expect((await marlo.call('GET /api/friends')).body[0].favorite).toBe(true);
  const seenByJuniper = (await juniper.call('GET /api/friends')).body;
  // Both sides share the friendship's id, yet the mark stays with the one who set it.
  expect(seenByJuniper).toContainEqual(
    expect.objectContaining({ friendshipId: friendship.friendshipId, favorite: false }),
  );
  // An outsider who knows the id gets the same answer as for an unknown one.
  expect((await signInAs(service, 'WardenHollis').call(request, { favorite: true })).status).toBe(404);
});
