/*
 * Sends lobby invitations over real socket connections to a started test service and checks which
 * of them arrive. The first test mixes refused and admitted invitations and compares everything
 * the three players heard, in order. The second invites a friend who has no connection yet and
 * checks what is delivered once that friend connects and subscribes.
 */
import type { Socket } from 'socket.io-client';
import { expect, test } from 'vitest';
import type { LfgListing } from '#shared/api/looking-for-group';
import { connect, next, signInAs, startTestService } from '../testing/visitors';

test('only a member of a lobby can invite to it, and only friends and players in the group finder', async () => {
  const service = await startTestService();
  const juniper = signInAs(service, 'JuniperVale');
  const marlo = signInAs(service, 'MarloTinderbox');
  const hollis = signInAs(service, 'WardenHollis');
  const { code } = (await juniper.call('POST /api/lobbies', { settings: {} })).body;

  const host = await connect(service, juniper.token);
  const friend = await connect(service, marlo.token);
  const stranger = await connect(service, hollis.token);
  // The listener is set up before the subscription is sent, so the answer can't slip past it.
  for (const connection of [friend, stranger]) {
    const listings = next(connection, 'lfg:listings');
    connection.emit('lfg:subscribe', {});
    await listings;
  }
  const heard: unknown[] = [];
  for (const connection of [host, friend, stranger]) {
    connection.on('lfg:invite_to', (invitation) => heard.push(invitation));
  }
  const invite = (targetPlayerId: string, lobbyCode = code) =>
    host.emit('friend:invite', { targetPlayerId, lobbyCode });
  // Three refused attempts come first: Hollis is no friend, the host isn't in lobby ABCD, and
  // Marlo isn't in the host's lobby. Only the fourth one may be heard.
  invite(hollis.player.id);
  invite(marlo.player.id, 'ABCD');
  friend.emit('friend:invite', { targetPlayerId: juniper.player.id, lobbyCode: code });
  invite(marlo.player.id);
  await expect.poll(() => heard).toHaveLength(1);

  const listing = next(stranger, 'lfg:new');
  stranger.emit('lfg:subscribe', {});
  stranger.emit('lfg:create', { message: '', mode: 'any', characters: [] });
  const { id: listingId } = (await listing) as LfgListing;
  friend.emit('lfg:invite', { listingId, lobbyCode: code });
  // Every invitation opens a dialog, so repeated ones to a stranger are dropped.
  for (let times = 0; times < 5; times++) host.emit('lfg:invite', { listingId, lobbyCode: code });
  // Three in total: one earlier to Marlo, one of the five to Hollis, and this one. The attempt
  // with the wrong code used up nothing of Marlo's limit, as membership is checked first.
  invite(marlo.player.id);
  await expect.poll(() => heard).toHaveLength(3);
  const invitation = { fromName: 'JuniperVale', lobbyCode: code };
  expect(heard).toEqual([
    { ...invitation, targetPlayerId: marlo.player.id },
    { ...invitation, targetPlayerId: hollis.player.id },
    { ...invitation, targetPlayerId: marlo.player.id },
  ]);

  // The lobby stays open for a host who has left it for a moment.
  host.emit('leave_lobby');
  // This is the third admitted invitation to Marlo, the most a friend can get within a minute. One
  // more here would be dropped.
  invite(marlo.player.id);
  await expect.poll(() => heard).toHaveLength(4);
});

test('a player who was away receives the invitation on return, if the lobby still has a free seat', async () => {
  const service = await startTestService();
  const [juniper, marlo] = ['JuniperVale', 'MarloTinderbox'].map((name) => signInAs(service, name));
  if (!juniper || !marlo) return;
  const host: Socket = await connect(service, juniper.token);
  const invite = async () => {
    const { code } = (await juniper.call('POST /api/lobbies', { settings: {} })).body;
    await host.emitWithAck('join_lobby', { code });
    host.emit('friend:invite', { targetPlayerId: marlo.player.id, lobbyCode: code });
    // Messages of one socket arrive in order, so the answer to this repeated join shows that the
    // invitation before it has been handled.
    await host.emitWithAck('join_lobby', { code });
    return code;
  };
  await invite();
  // The second invitation replaces the first, as one missed lobby code is kept for each host. The
  // host has also moved on to the new lobby.
  const lobbyCode = await invite();
  const friend: Socket = await connect(service, marlo.token);
  const heard: unknown[] = [];
  friend.on('lfg:invite_to', (invitation) => heard.push(invitation));
  // The second round shows that a delivered invitation is forgotten and not repeated with the next
  // subscription.
  for (let time = 0; time < 2; time++) {
    const answered = next(friend, 'lfg:online_count');
    friend.emit('lfg:subscribe', {});
    await answered;
  }
  expect(heard).toEqual([{ targetPlayerId: marlo.player.id, fromName: 'JuniperVale', lobbyCode }]);
});
