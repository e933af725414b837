import type { DefaultEventsMap, Server, Socket } from 'socket.io';
import type { RootClientEvents, RootServerEvents } from '#shared/api/root-namespace';
import { ownValue } from '#shared/lib/records';
import type { Ground } from '../core/family';
import { admitPlayers } from './signed-in';

type RootServer = Server<DefaultEventsMap, RootServerEvents>;
type RootSocket = Socket<DefaultEventsMap, RootServerEvents>;

/** Arguments come as the page sent them. */
type RootHandlers = { [E in keyof RootClientEvents]?: (socket: RootSocket, ...args: unknown[]) => void };

/** The app-wide connections of signed-in players. */
export function rootNamespace(ground: Ground) {
  const io: RootServer = ground.io;
  admitPlayers(ground, ground.io.of('/'));

  return {
    io,
    handle(handlers: RootHandlers): void {
      io.on('connection', (socket) => {
        socket.onAny((event, ...args) => ownValue(handlers, event)?.(socket, ...args));
      });
    },
  };
}
