/*
 * Runs the app's connection against a listener that records what each player does, from signing in
 * to muting. The tests share the listener and one `./socket` module, whose connection is created
 * once and kept, so they depend on their order: the second and third start with the player whom
 * the first one signed in last.
 */
import type { Socket } from 'socket.io-client';
import { beforeAll, expect, test, vi } from 'vitest';
import { socketListener } from '../../../service/testing/socket-listener';
import { beginSession, endSession } from '../session/session';
import { useToastStore } from '../toasts/toast-store';

const service = socketListener();
// `./socket` and `./game-socket` are imported inside the tests, so after this element exists.
beforeAll(() => {
  document.head.innerHTML = `<meta name="server-origin" content="${service.origin()}">`;
});

const signIn = (name: string) => beginSession({ token: name, playerId: name, remember: false });

test('the connection is opened again for the next player, without unsent messages of the previous one', async () => {
  const { getConnectedSocket, getSocket } = await import('./socket');
  const say = (event: string) => (getSocket() as Socket).emit(event);

  signIn('ada');
  expect(getSocket().active).toBe(false);
  // The manager's `open` comes before the namespace is connected. The call at that moment finds
  // `active` true and must not connect a second time.
  getConnectedSocket().io.once('open', getConnectedSocket);
  expect(getConnectedSocket()).toBe(getSocket());
  say('hello');
  await service.hears('ada connects', 'ada says hello');

  signIn('bea');
  await service.hears('ada leaves', 'bea connects');

  // Ending the session closes the connection without opening it again, so the next message is only
  // buffered. The sign-in of "cid" empties the buffer, and because the connection wasn't in use,
  // the test has to open it itself.
  endSession();
  say('for bea alone');
  await service.hears('bea leaves');
  signIn('cid');
  getConnectedSocket();
  say('hello');
  await service.hears('cid connects', 'cid says hello');
});

test('a refused connection is opened again by the next caller', async () => {
  const { getConnectedSocket, getSocket } = await import('./socket');
  let refusals = 0;
  // The counter lets the middleware refuse just the first attempt (0). It stays installed for the
  // later tests but lets their connections through.
  service.connections.use((_connection, next) => next(refusals++ === 0 ? new Error('Not now') : undefined));
  const refused = new Promise((resolve) => getSocket().once('connect_error', resolve));
  getSocket().disconnect().connect();
  await refused;
  expect(getSocket().active).toBe(false);
  getConnectedSocket();
  await service.hears('cid leaves', 'cid connects');
});

test('the connection reconnects after the service closed it, but not if it is closed again at once', async () => {
  const { getSocket } = await import('./socket');
  service.connections.disconnectSockets(true);
  await service.hears('cid leaves', 'cid connects');
  // This listener runs after the one that decides about reconnecting, so when it resolves, the
  // decision has been made and `active` can be checked.
  const ended = new Promise((resolve) => getSocket().once('disconnect', resolve));
  service.connections.disconnectSockets(true);
  await ended;
  expect(getSocket().active).toBe(false);
  await service.hears('cid leaves');
});

test('guests send an empty token here and none on the game connection', async () => {
  const { getConnectedSocket } = await import('./socket');
  const { getConnectedGameSocket } = await import('./game-socket');
  endSession();
  const tokens: unknown[] = [];
  for (const namespace of [service.connections, service.connections.server.of('/game')])
    namespace.once('connection', ({ handshake }) => tokens.push(handshake.auth));
  // Waiting for the first token before opening the game connection fixes the order in `tokens`.
  getConnectedSocket();
  await vi.waitFor(() => expect(tokens).toEqual([{ token: '' }]));
  getConnectedGameSocket();
  await vi.waitFor(() => expect(tokens).toEqual([{ token: '' }, {}]));
});

test('mutes and refusals are handled in all events', async () => {
  const { getConnectedSocket, muteNotice } = await import('./socket');
  const { setTosRequiredHandler } = await import('../api/refusals');
  const askForTerms = vi.fn();
  setTosRequiredHandler(askForTerms);
  await vi.waitFor(() => expect(getConnectedSocket().connected).toBe(true));

  service.connections.emit('lobby_error', 'text', { code: 'TOS_REQUIRED' });
  service.connections.emit('chat:muted', { until: 'soon' });
  await vi.waitFor(() =>
    expect(useToastStore.getState().toasts).toMatchObject([{ title: "You've been muted", tone: 'error' }]),
  );
  // No waiting is needed here: the refusal was sent before the mute on the same connection, and
  // messages arrive in order.
  expect(askForTerms).toHaveBeenCalledOnce();
  const until = new Date(2026, 2, 5, 18, 30);
  expect(muteNotice(until.toISOString())).toBe(`You've been muted until ${until.toLocaleString()}`);
});
