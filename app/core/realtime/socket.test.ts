import { createServer } from 'node:http';
import type { AddressInfo } from 'node:net';
import { Server } from 'socket.io';
import type { Socket } from 'socket.io-client';
import { afterAll, beforeAll, expect, test, vi } from 'vitest';
import { beginSession, endSession } from '../session/session';
import { useToastStore } from '../toasts/toast-store';

const http = createServer();
const server = new Server(http, { cors: { origin: '*' } });

/** What the service hears, each with the token of the connection that said it. */
const heard: string[] = [];
server.on('connection', (connection) => {
  const { token } = connection.handshake.auth;
  heard.push(`${token} connects`);
  connection.onAny((event) => heard.push(`${token} says ${event}`));
  connection.on('disconnect', () => heard.push(`${token} leaves`));
});

beforeAll(async () => {
  await new Promise<void>((resolve) => http.listen(0, '127.0.0.1', resolve));
  const { port } = http.address() as AddressInfo;
  document.head.innerHTML = `<meta name="server-origin" content="http://127.0.0.1:${port}">`;
});

afterAll(() => server.close());

const signIn = (name: string) => beginSession({ token: name, playerId: name, remember: false });

async function serviceHears(...lines: string[]) {
  // A connection that closes and the next one race each other to the service.
  await vi.waitFor(() => expect(heard.toSorted()).toEqual(lines.toSorted()));
  heard.length = 0;
}

test('nobody talks as the player before', async () => {
  const { getConnectedSocket, getSocket } = await import('./socket');
  const say = (event: string) => (getSocket() as Socket).emit(event);

  signIn('ada');
  expect(getSocket().active).toBe(false);
  getConnectedSocket().io.once('open', getConnectedSocket);
  expect(getConnectedSocket()).toBe(getSocket());
  say('hello');
  await serviceHears('ada connects', 'ada says hello');

  signIn('bea');
  await serviceHears('ada leaves', 'bea connects');

  endSession();
  say('for bea alone');
  await serviceHears('bea leaves');
  signIn('cid');
  getConnectedSocket();
  say('hello');
  await serviceHears('cid connects', 'cid says hello');
});

test('the connection comes back after the service has ended or refused it', async () => {
  vi.spyOn(Math, 'random').mockReturnValue(0);
  const { getConnectedSocket } = await import('./socket');
  await vi.waitFor(() => expect(getConnectedSocket().connected).toBe(true));
  heard.length = 0;
  let refusals = 0;
  server.use((_connection, next) => {
    refusals += 1;
    next(refusals <= 3 ? new Error('Not now') : undefined);
  });
  server.disconnectSockets();
  await serviceHears('cid leaves', 'cid connects');
  expect(refusals).toBe(4);
});

test('the connection tells of mutes and refusals wherever they arrive', async () => {
  const { getConnectedSocket, muteNotice } = await import('./socket');
  const { setTosRequiredHandler } = await import('../api/refusals');
  const askForTerms = vi.fn();
  setTosRequiredHandler(askForTerms);
  await vi.waitFor(() => expect(getConnectedSocket().connected).toBe(true));

  server.emit('lobby_error', 'text', { code: 'TOS_REQUIRED' });
  server.emit('chat:muted', { until: 'soon' });
  await vi.waitFor(() =>
    expect(useToastStore.getState().toasts).toMatchObject([{ title: "You've been muted", tone: 'error' }]),
  );
  expect(askForTerms).toHaveBeenCalledOnce();
  const until = new Date(2026, 2, 5, 18, 30);
  expect(muteNotice(until.toISOString())).toBe(`You've been muted until ${until.toLocaleString()}`);
});
