import type { Socket } from 'socket.io-client';
import { beforeAll, expect, test, vi } from 'vitest';
import { socketListener } from '../../../service/testing/socket-listener';
import { beginSession, endSession } from '../session/session';
import { useToastStore } from '../toasts/toast-store';

const service = socketListener();
beforeAll(() => {
  document.head.innerHTML = `<meta name="server-origin" content="${service.origin()}">`;
});

const signIn = (name: string) => beginSession({ token: name, playerId: name, remember: false });

test('nobody talks as the player before', async () => {
  const { getConnectedSocket, getSocket } = await import('./socket');
  const say = (event: string) => (getSocket() as Socket).emit(event);

  signIn('ada');
  expect(getSocket().active).toBe(false);
  getConnectedSocket().io.once('open', getConnectedSocket);
  expect(getConnectedSocket()).toBe(getSocket());
  say('hello');
  await service.hears('ada connects', 'ada says hello');

  signIn('bea');
  await service.hears('ada leaves', 'bea connects');

  endSession();
  say('for bea alone');
  await service.hears('bea leaves');
  signIn('cid');
  getConnectedSocket();
  say('hello');
  await service.hears('cid connects', 'cid says hello');
});

test('the connection comes back after the service has ended or refused it', async () => {
  vi.spyOn(Math, 'random').mockReturnValue(0);
  const { getConnectedSocket } = await import('./socket');
  const { refusedConnections } = await import('./refused-connections');
  await vi.waitFor(() => expect(getConnectedSocket().connected).toBe(true));
  const onRefused = vi.fn();
  refusedConnections.add(onRefused);
  let refusals = 0;
  service.connections.use((_connection, next) => {
    refusals += 1;
    next(refusals <= 3 ? new Error('Not now') : undefined);
  });
  service.connections.disconnectSockets();
  await service.hears('cid leaves', 'cid connects');
  expect(refusals).toBe(4);
  expect(onRefused).toHaveBeenCalledTimes(3);
});

test('the connection tells of mutes and refusals wherever they arrive', async () => {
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
  expect(askForTerms).toHaveBeenCalledOnce();
  const until = new Date(2026, 2, 5, 18, 30);
  expect(muteNotice(until.toISOString())).toBe(`You've been muted until ${until.toLocaleString()}`);
});
