import type { DefaultEventsMap, Server, Socket } from 'socket.io';
import type { RootClientEvents, RootServerEvents } from '#shared/api/root-namespace';
import { ownValue } from '#shared/lib/records';
import { sessions } from '../accounts/sessions';
import type { Ground } from '../core/family';

type RootServer = Server<DefaultEventsMap, RootServerEvents>;
type RootSocket = Socket<DefaultEventsMap, RootServerEvents>;

/** Arguments come as the page sent them. */
type RootHandlers = { [E in keyof RootClientEvents]?: (socket: RootSocket, ...args: unknown[]) => void };

/** The app-wide connections of signed-in players. Each is in a room that has its player's id as name. */
export function rootNamespace(ground: Ground) {
  const io: RootServer = ground.io;
  const { accountOf } = ground.use(sessions);

  io.use((socket, next) => {
    const account = accountOf(socket.handshake.auth.token);
    if (!account) return next(new Error('Sign in to continue.'));
    socket.join(account.player.id);
    next();
  });

  return {
    io,
    handle(handlers: RootHandlers): void {
      io.on('connection', (socket) => {
        socket.onAny((event, ...args) => ownValue(handlers, event)?.(socket, ...args));
      });
    },
  };
}
