/*
 * Runs the real socket against a listening test service, to check that a connection belongs to one
 * room and one signed-in player, and that a message left over from a closed room isn't passed on
 * under the next name.
 */
import { beforeAll, expect, test } from 'vitest';
import { socketListener } from '../../../service/testing/socket-listener';
import { beginSession, endSession } from '../../core/session/session';

const service = socketListener('/game');
beforeAll(() => {
  document.head.innerHTML = `<meta name="server-origin" content="${service.origin()}">`;
});

const signIn = (name: string) => beginSession({ token: name, playerId: name, remember: false });

test('each room has its own connection, which ends with the player’s session', async () => {
  // Imported here and not at the top, where the modules would be evaluated before `beforeAll` has
  // written the `server-origin` tag.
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
  // Closing must also forget the socket, or the next room would get the closed one.
  expect(getGameSocket()).not.toBe(first);
  await service.hears('ada leaves');

  // Without a connection the socket buffers this message. It must not be sent in the next player's name.
  sayIn('ATTIC');
  endSession();
  signIn('bea');
  getConnectedGameSocket();
  sayIn('CELLAR');
  await service.hears('bea connects', 'bea says game:ping');
  closeGameSocket();
  await service.hears('bea leaves');
});
