import { beforeAll, expect, test, vi } from 'vitest';
import { socketListener } from '../../../service/testing/socket-listener';
import { beginSession, endSession } from '../../core/session/session';

const service = socketListener('/game');
beforeAll(() => {
  document.head.innerHTML = `<meta name="server-origin" content="${service.origin()}">`;
});

const signIn = (name: string) => beginSession({ token: name, playerId: name, remember: false });

test('each room has a connection of its own, which ends with the session of its player', async () => {
  const { closeGameSocket, getConnectedGameSocket, getGameSocket } = await import(
    '../../core/realtime/game-socket'
  );
  const { emitGame } = await import('./emit-game');
  const sayIn = (roomCode: string) => emitGame({ roomCode, playerId: 'p1' }, 'game:ping');

  signIn('ada');
  const first = getConnectedGameSocket();
  expect(getConnectedGameSocket()).toBe(first);
  sayIn('ATTIC');
  await service.hears('ada connects', 'ada says game:ping');

  closeGameSocket();
  expect(getGameSocket()).not.toBe(first);
  await service.hears('ada leaves');

  // Nobody is connected any more, so this waits, and must never be said by the next player.
  sayIn('ATTIC');
  endSession();
  signIn('bea');
  getConnectedGameSocket();
  sayIn('CELLAR');
  await service.hears('bea connects', 'bea says game:ping');
  closeGameSocket();
  await service.hears('bea leaves');
});

test('a move that the connection took along is doubtful, unless the room has answered it', async () => {
  const { closeGameSocket, getConnectedGameSocket } = await import('../../core/realtime/game-socket');
  const { emitGame } = await import('./emit-game');
  const { onDoubtfulMove } = await import('./doubtful-moves');
  const me = { roomCode: 'ATTIC', playerId: 'ada' };
  signIn('ada');
  const socket = getConnectedGameSocket();
  const tell = vi.fn();
  onDoubtfulMove(socket, tell);
  const loseConnection = async () => {
    service.connections.disconnectSockets();
    await vi.waitFor(() => expect(socket.connected).toBe(false));
  };

  emitGame(me, 'game:end_turn');
  await service.hears('ada connects', 'ada says game:end_turn');
  const answered = new Promise((resolve) => socket.once('game:timer_expired', resolve));
  service.connections.emit('game:timer_expired');
  await answered;
  emitGame(me, 'game:ping');
  await service.hears('ada says game:ping');
  await loseConnection();
  expect(tell).not.toHaveBeenCalled();

  await service.hears('ada leaves', 'ada connects');
  await vi.waitFor(() => expect(socket.connected).toBe(true));
  emitGame(me, 'game:end_turn');
  await service.hears('ada says game:end_turn');
  await loseConnection();
  expect(tell).toHaveBeenCalledOnce();
  closeGameSocket();
});
