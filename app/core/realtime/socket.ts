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

/** The connection for everything except game rooms and live tournaments. `getConnectedSocket` opens it. */
export function getSocket(): AppSocket {
  socket ??= createSocket();
  return socket;
}

export function getConnectedSocket(): AppSocket {
  const connection = getSocket();
  // `active` is also true while it is connecting. Calling `connect` then would open it twice.
  if (!connection.active) connection.connect();
  return connection;
}

export function muteNotice(until: unknown): string {
  const end = localDateTimeText(until);
  return end ? `You've been muted until ${end}` : "You've been muted";
}

function createSocket(): AppSocket {
  const created: AppSocket = serviceConnection('', {
    // A function, so that each connection attempt uses the current token.
    auth: (send) => send({ token: sessionToken() ?? '' } satisfies ConnectionAuth),
  });
  installEmailUnverifiedHook(created);
  const tellOfMute = (until?: string) =>
    useToastStore.getState().push({ title: muteNotice(until), tone: 'error' });
  handleEvents(created, { 'chat:muted': (mute) => tellOfMute(mute?.until) }, ServiceEvents);
  onSessionTokenChange(() => talkAsSignedIn(created));
  return created;
}

/**
 * The service identifies the player by the token with which the connection was opened, so a new session needs a new
 * connection.
 */
function talkAsSignedIn(connection: AppSocket): void {
  const wasInUse = connection.active;
  connection.disconnect();
  // Discard unsent messages of the previous player.
  connection.sendBuffer = [];
  if (wasInUse && sessionToken()) connection.connect();
}
