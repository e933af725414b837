import type { Socket } from 'socket.io-client';
import {
  type ConnectionAuth,
  type RootClientEvents,
  type RootServerEvents,
  ServiceEvents,
} from '#shared/api/root-namespace';
import { localDateTimeText } from '#shared/lib/dates';
import { installEmailUnverifiedHook } from '../api/refusals';
import { onSessionTokenChange, sessionToken } from '../session/session';
import { useToastStore } from '../toasts/toast-store';
import { handleEvents } from './handle-events';
import { serviceConnection } from './service-connection';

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
  const end = localDateTimeText(until);
  return end ? `You've been muted until ${end}` : "You've been muted";
}

function createSocket(): AppSocket {
  const created: AppSocket = serviceConnection('', {
    // Asked each time it connects.
    auth: (send) => send({ token: sessionToken() ?? '' } satisfies ConnectionAuth),
  });
  installEmailUnverifiedHook(created);
  const tellOfMute = (until?: string) =>
    useToastStore.getState().push({ title: muteNotice(until), tone: 'error' });
  handleEvents(created, { 'chat:muted': (mute) => tellOfMute(mute?.until) }, ServiceEvents);
  onSessionTokenChange(() => talkAsSignedIn(created));
  return created;
}

/** The service knows a connection by the token that opened it, so nothing may go on under the one before. */
function talkAsSignedIn(connection: AppSocket): void {
  const wasInUse = connection.active;
  connection.disconnect();
  // Messages that were waiting for the connection are the previous player's.
  connection.sendBuffer = [];
  if (wasInUse && sessionToken()) connection.connect();
}
