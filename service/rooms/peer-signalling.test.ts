/*
 * Checks over real sockets who receives the WebRTC signals of a room: the other player in their
 * latest window, the one person watching, or the player named among several. `openRoom` starts a
 * service with a room and returns `enter`, which signs somebody in, joins the table and collects
 * in `heard` the `webrtc` events that reach them. Silence can't be awaited, so the tests call
 * `settled` before they compare what was heard.
 */
import type { Socket } from 'socket.io-client';
import { expect, test } from 'vitest';
import type { PeerDescription } from '#shared/api/peer-signalling';
import { players } from '../players/players';
import { connectToGames, next, signInAs, startTestService } from '../testing/visitors';
import { gameRooms } from './game-rooms';

const ROOM = { roomCode: 'ATTIC' };
const description: PeerDescription = { type: 'offer', sdp: 'v=0' };

/** A room with two players, its host and a member of the tournament's staff. */
async function openRoom() {
  const service = await startTestService();
  const { juniper, newt, marlo, hollis } = service.use(players).cast;
  service
    .use(gameRooms)
    .open({ code: ROOM.roomCode, players: [juniper, newt], host: marlo, staff: [hollis] });

  // Each call opens a new connection, so entering twice with the same name gives one player two
  // windows. It resolves after the join has been processed, which makes the order of the calls the
  // order at the table.
  async function enter(name: string, room = ROOM) {
    const { token, player } = signInAs(service, name);
    const connection = await connectToGames(service, token);
    const heard: unknown[][] = [];
    // Listens before the join is sent, so that signals caused by the join itself are recorded,
    // too.
    connection.onAny((event, value) => event.startsWith('webrtc') && heard.push([event, value]));
    connection.emit('game:join', { ...room, playerId: player.id });
    await settled(connection);
    return { connection, heard, player };
  }
  return { service, enter };
}

/**
 * Waits until everything sent before has been processed and delivered: the first round of answers shows that the
 * service has read it, the second that the other sockets have received it.
 */
async function settled(...connections: Socket[]) {
  for (let time = 0; time < 2; time++) {
    // Observing a room that doesn't exist is refused with `game:error`, which serves as the answer
    // to wait for. The listeners must be there before anything is sent, or an answer could be
    // missed.
    const refusals = connections.map((connection) => next(connection, 'game:error'));
    for (const connection of connections)
      connection.emit('game:observe', { roomCode: 'nowhere', observerId: 'host' });
    await Promise.all(refusals);
  }
}

test('signals reach the other player, in the window in which they joined the table last', async () => {
  const { enter } = await openRoom();
  const juniper = await enter('JuniperVale');
  const left = await enter('NewtAtDawn');
  // Must listen before the second window enters, because `enter` returns only after the error has
  // been delivered.
  const isToldSo = next(left.connection, 'game:error');
  const newt = await enter('NewtAtDawn');
  expect(await isToldSo).toMatchObject({ code: 'SEAT_TAKEN' });
  const stranger = await enter('LastCallLou');

  // Neither may be heard: the stranger has no seat in this room, and the left window has lost its
  // seat to the newer one. That is why `juniper.heard` must be empty at the end.
  for (const { connection } of [stranger, left]) connection.emit('webrtc:signal', { ...ROOM, description });
  await settled(stranger.connection, left.connection);
  juniper.connection.emit('webrtc:ready', ROOM);
  juniper.connection.emit('webrtc:signal', { ...ROOM, description });
  await settled(juniper.connection, left.connection, newt.connection, stranger.connection);
  const from = juniper.player.id;
  expect(newt.heard).toEqual([
    ['webrtc:peer_ready', { from }],
    ['webrtc:signal', { from, description }],
  ]);
  expect([juniper.heard, left.heard, stranger.heard]).toEqual([[], [], []]);
});

test('the host and the staff can watch a match, one at a time, and nobody else can', async () => {
  const { enter } = await openRoom();
  const juniper = await enter('JuniperVale');
  const stranger = await enter('LastCallLou');
  const host = await enter('MarloTinderbox');
  const staff = await enter('WardenHollis');
  const watch = { ...ROOM, observerId: 'host' };

  const refused = next(stranger.connection, 'game:error');
  stranger.connection.emit('game:observe', watch);
  expect(await refused).toMatchObject({ code: 'NOT_ALLOWED' });

  host.connection.emit('game:observe', watch);
  await next(juniper.connection, 'webrtc:observer_joined');
  // There is one place for watching, so the staff member now replaces the host, and the player is
  // told whom to connect to.
  staff.connection.emit('game:observe', watch);
  expect(await next(juniper.connection, 'webrtc:observer_joined')).toEqual({
    observerId: staff.player.id,
    observerSocketId: staff.connection.id,
  });

  const toStaff = { targetSocketId: String(staff.connection.id), description };
  const toJuniper = { targetSocketId: String(juniper.connection.id), description };
  juniper.heard.length = 0;
  // Of these three only the staff member is watching at this point. The host has been replaced and
  // the stranger was refused, so the player must hear one signal, not three. In the other
  // direction, only the player's signal may reach the staff member.
  for (const { connection } of [host, stranger, staff]) connection.emit('webrtc:observe_signal', toJuniper);
  for (const { connection } of [stranger, juniper]) connection.emit('webrtc:observe_signal', toStaff);
  await settled(host.connection, stranger.connection, staff.connection, juniper.connection);
  expect(juniper.heard).toEqual([
    ['webrtc:observe_signal', { fromSocketId: staff.connection.id, description }],
  ]);
  expect(staff.heard).toEqual([
    [
      'webrtc:observe_signal',
      { fromSocketId: juniper.connection.id, fromPlayerId: juniper.player.id, description },
    ],
  ]);

  // The host no longer watches, so this must not end the staff member's turn: the player still has
  // the one signal from before and no `webrtc:observer_left`.
  host.connection.emit('game:stop_observe', watch);
  await settled(host.connection, juniper.connection);
  expect(juniper.heard).toHaveLength(1);
  staff.connection.disconnect();
  await next(juniper.connection, 'webrtc:observer_left');
  // A player who was disconnected at that time is told after reconnecting.
  juniper.connection.emit('game:join', { ...ROOM, playerId: juniper.player.id });
  await next(juniper.connection, 'webrtc:observer_left');
});

test('with more than two players a signal goes to the player it names, and "ready" goes to all', async () => {
  const { service, enter } = await openRoom();
  const { juniper, newt, marlo } = service.use(players).cast;
  const POD = { roomCode: 'LOFT' };
  service.use(gameRooms).open({ code: POD.roomCode, players: [juniper, newt, marlo] });
  const [first, second, third] = [
    await enter('JuniperVale', POD),
    await enter('NewtAtDawn', POD),
    await enter('MarloTinderbox', POD),
  ];
  const from = first.player.id;
  // `webrtc:ready` names no receiver and goes to both others. The signal names the third player,
  // so the second hears one event and the third two.
  first.connection.emit('webrtc:ready', POD);
  first.connection.emit('webrtc:signal', { ...POD, to: marlo.id, description });
  await settled(first.connection, second.connection, third.connection);
  expect([first.heard, second.heard, third.heard]).toEqual([
    [],
    [['webrtc:peer_ready', { from }]],
    [
      ['webrtc:peer_ready', { from }],
      ['webrtc:signal', { from, description }],
    ],
  ]);
});
