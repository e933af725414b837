/*
 * Exercises friendships, friend requests and presence through the HTTP routes, with several
 * signed-in players talking to one service. Each test starts its own service and relies on the
 * friendships and open requests that friends.ts sets up for the cast. The steps within a test
 * build on each other, so their order matters.
 */
import { expect, test } from 'vitest';
import { connect, signInAs, startTestService } from '../testing/visitors';

test('friends see who is online, and favourites are only visible to the player who set them', async () => {
  const service = await startTestService();
  const juniper = signInAs(service, 'JuniperVale');
  const marlo = signInAs(service, 'MarloTinderbox');
  // Reads Marlo's entry from Juniper's answer, which is keyed by player id. It asks again on each
  // call, so the change after connecting shows up.
  const presenceOfMarlo = async () => (await juniper.call('GET /api/friends/presence')).body[marlo.player.id];

  expect(await presenceOfMarlo()).toMatchObject({ online: false, inGame: null, lfg: false });
  await connect(service, marlo.token);
  expect(await presenceOfMarlo()).toMatchObject({ online: true });

  // A player without a Dice Throne rating is shown with another one.
  juniper.player.skillRatings = { LORCANA: 1234 };
  // Marlo starts with a single friend, Juniper, so the first entry is that friendship.
  const [friendship] = (await marlo.call('GET /api/friends')).body;
  const seen = { displayName: 'JuniperVale', skillRating: 1234 };
  expect(friendship).toMatchObject({ favorite: false, player: seen });
  const request = `PATCH /api/friends/${friendship.friendshipId}/favorite` as const;
  await marlo.call(request, { favorite: true });
  expect((await marlo.call('GET /api/friends')).body[0].favorite).toBe(true);
  // Both sides carry the same friendshipId but have a favourite flag of their own. Juniper's must
  // still be false after Marlo has set his.
  const seenByJuniper = (await juniper.call('GET /api/friends')).body;
  expect(seenByJuniper).toContainEqual(
    expect.objectContaining({ friendshipId: friendship.friendshipId, favorite: false }),
  );
  // Hollis is not part of this friendship, so its id is unknown to him even though it exists.
  expect((await signInAs(service, 'WardenHollis').call(request, { favorite: true })).status).toBe(404);
});

test('players can find each other, and two who send each other requests become friends', async () => {
  const service = await startTestService();
  const hollis = signInAs(service, 'WardenHollis');
  const marlo = signInAs(service, 'MarloTinderbox');
  const find = async (visitor: typeof hollis, query: string) =>
    (await visitor.call(`GET /api/friends/search?q=${encodeURIComponent(query)}`)).body;
  const ask = ({ call }: typeof hollis, receiverId: string) =>
    call('POST /api/friends/request', { receiverId });

  expect(await find(hollis, 'marlo')).toMatchObject([{ isFriend: false, isPending: false }]);
  // The complete address finds the player, while the fragment in the next check matches neither an
  // address nor a name.
  expect(await find(hollis, marlo.account.email)).toHaveLength(1);
  expect(await find(hollis, '@example')).toEqual([]);
  // Asking oneself gets the same answer as asking for a player who does not exist.
  expect((await ask(hollis, hollis.player.id)).status).toBe(404);
  expect((await ask(hollis, marlo.player.id)).body).toEqual({ autoAccepted: false });
  expect((await ask(hollis, marlo.player.id)).status).toBe(409);
  // Marlo sees the request as pending although Hollis sent it, because the search looks at both
  // directions.
  expect(await find(marlo, 'hollis')).toMatchObject([{ isFriend: false, isPending: true }]);
  // The request in the opposite direction counts as consent, so no separate accept is needed.
  expect((await ask(marlo, hollis.player.id)).body).toEqual({ autoAccepted: true });
  expect(await find(marlo, 'hollis')).toMatchObject([{ isFriend: true, isPending: false }]);

  // Hollis has no friends at the start, so the list holds just the new friendship. Marlo then ends
  // it, and it must vanish on Hollis's side as well.
  const [{ friendshipId }] = (await hollis.call('GET /api/friends')).body;
  await marlo.call(`DELETE /api/friends/${friendshipId}`);
  expect((await hollis.call('GET /api/friends')).body).toEqual([]);
});

test('a request can be answered only once, and only by its receiver', async () => {
  const service = await startTestService();
  const juniper = signInAs(service, 'JuniperVale');
  const newt = signInAs(service, 'NewtAtDawn');
  // Juniper has two open requests at the start. Newt's was made before Basil's, so it comes first.
  const [{ id, sender }] = (await juniper.call('GET /api/friends/requests')).body;
  expect(sender.displayName).toBe('NewtAtDawn');
  const accept = `PATCH /api/friends/${id}/accept` as const;
  // The sender cannot accept on behalf of the receiver, and this failed attempt must leave the
  // request open for the next step.
  expect((await newt.call(accept)).status).toBe(400);
  expect((await juniper.call(accept)).status).toBe(204);
  expect((await juniper.call(accept)).status).toBe(400);
  expect((await newt.call('GET /api/friends')).body).toMatchObject([
    { player: { displayName: 'JuniperVale' } },
  ]);
});
