import { io, type Socket } from 'socket.io-client';
import {
  type ConnectionAuth,
  type RootClientEvents,
  type RootServerEvents,
  ServiceEvents,
} from '#shared/api/root-namespace';
import { SERVER_ORIGIN } from '../api/origin';
import { installEmailUnverifiedHook, installTosRequiredHook } from '../api/refusals';
import { onSessionTokenChange, sameSession, sessionToken } from '../session/session';
import { useToastStore } from '../toasts/toast-store';
import { handleEvents } from './handle-events';

type AppSocket = Socket<RootServerEvents, RootClientEvents>;

let socket: AppSocket | null = null;

/** The one connection for everything but game rooms and live tournaments. It connects when somebody needs it. */
export function getSocket(): AppSocket {
  socket ??= createSocket();
  return socket;
}

export function getConnectedSocket(): AppSocket {
  const connection = getSocket();
  // Asking again while it is connecting would open it twice.
  if (!connection.active) connection.connect();
  return connection;
}

export function muteNotice(until: unknown): string {
  const end = new Date(typeof until === 'string' ? until : Number.NaN);
  return Number.isNaN(end.getTime())
    ? "You've been muted"
    : `You've been muted until ${end.toLocaleString()}`;
}

function createSocket(): AppSocket {
  const created: AppSocket = io(SERVER_ORIGIN, {
    autoConnect: false,
    transports: ['polling', 'websocket'],
    auth: (send) => send({ token: sessionToken() ?? '' } satisfies ConnectionAuth),
  });
  installEmailUnverifiedHook(created);
  installTosRequiredHook(created);
  const tellOfMute = (until?: string) =>
    useToastStore.getState().push({ title: muteNotice(until), tone: 'error' });
  handleEvents(created, { 'chat:muted': (mute) => tellOfMute(mute?.until) }, ServiceEvents);
  // A lost connection comes back by itself, but not one that the service has ended or refused.
  created.on('disconnect', (reason) => {
    if (reason === 'io server disconnect') connectLater(created);
  });
  created.on('connect_error', () => {
    if (!created.active) connectLater(created);
  });
  onSessionTokenChange(() => talkAsSignedIn(created));
  return created;
}

/** The service may have sent everybody away at once, so they don't come back all together. */
function connectLater({ io }: AppSocket): void {
  const isSameSession = sameSession();
  setTimeout(() => {
    if (isSameSession()) getConnectedSocket();
  }, Math.random() * io.reconnectionDelayMax());
}

/** The service knows a connection by the token that opened it, so nothing may go on under the one before. */
function talkAsSignedIn(connection: AppSocket): void {
  const wasInUse = connection.active;
  connection.disconnect();
  // Messages that were waiting for the connection are the previous player's.
  connection.sendBuffer = [];
  if (wasInUse && sessionToken()) connection.connect();
}
