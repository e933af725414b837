/*
 * Opens a lobby as one player, connects three and sends four invitations, of which one meets the
 * rules. All three connections write what they hear into one list, so an invitation to the wrong
 * player would show up as well.
 */
import { expect, test } from 'vitest';
import { connect, next, signInAs, startTestService } from '../testing/visitors';

test('friends alone are called into a lobby, and only by somebody who is there', async () => {
  const service = await startTestService();
  const juniper = signInAs(service, 'JuniperVale');
  const marlo = signInAs(service, 'MarloTinderbox');
  const hollis = signInAs(service, 'WardenHollis');
  const { code } = (await juniper.call('POST /api/lobbies', { settings: {} })).body;

  const [host, friend, stranger] = [juniper, marlo, hollis].map(({ token }) => connect(service, token));
  const heard: unknown[] = [];
  for (const connection of [host, friend, stranger]) {
    if (!connection) continue;
    // Waits for the connection, so that no invitation is sent before its receiver can hear it.
    await next(connection, 'connect');
    connection.on('lfg:invite_to', (invitation) => heard.push(invitation));
  }
  const invite = (targetPlayerId: string, lobbyCode = code) =>
    host?.emit('friend:invite', { targetPlayerId, lobbyCode });
  // Refused in turn: a player who is no friend, a lobby where the host isn't, and a sender outside
  // the lobby.
  invite(hollis.player.id);
  invite(marlo.player.id, 'ABCD');
  friend?.emit('friend:invite', { targetPlayerId: juniper.player.id, lobbyCode: code });
  // The host's refused calls went out earlier on the same connection, so they are handled before
  // this one.
  invite(marlo.player.id);
  await expect.poll(() => heard).toHaveLength(1);
  expect(heard).toEqual([{ targetPlayerId: marlo.player.id, fromName: 'JuniperVale', lobbyCode: code }]);
});
