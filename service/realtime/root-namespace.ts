import type { DefaultEventsMap, Server, Socket } from 'socket.io';
import type { EventTable } from '#shared/api/events';
import type { PlayerRecord } from '#shared/api/players';
import type { RootServerEvents } from '#shared/api/root-namespace';
import { type Read, read } from '#shared/lib/reading';
import type { Ground } from '../core/family';
import { admitPlayers, type Sender } from './signed-in';

type RootServer = Server<DefaultEventsMap, RootServerEvents, DefaultEventsMap, Sender>;

/** A page of a signed-in player. Who talks is told by its `data`, whatever a message says about it. */
export type RootConnection = Socket<DefaultEventsMap, RootServerEvents, DefaultEventsMap, Sender>;

/** What a handler returns answers the message, when its sender waits for that. */
type Handlers<Table extends EventTable> = {
  [Event in keyof Table]?: (message: Read<Table[Event]>) => unknown;
};

/** The app-wide connections of signed-in players. */
export function rootNamespace(ground: Ground) {
  const io: RootServer = ground.io;
  admitPlayers(ground, ground.io.of('/'));

  return {
    io,
    /** With any of their windows. */
    isConnected: ({ id }: PlayerRecord) => ground.io.sockets.adapter.rooms.has(id),
    /** Takes the commands of a protocol file. */
    handle<Table extends EventTable>(
      table: Table,
      handlersFor: (sender: RootConnection) => Handlers<Table>,
    ): void {
      io.on('connection', (sender) => {
        const connection: Socket = sender;
        const handlers = handlersFor(sender);
        for (const [command, schema] of Object.entries(table)) {
          const handler: ((message: unknown) => unknown) | undefined = handlers[command];
          if (!handler) continue;
          connection.on(command, async (message: unknown, answer: unknown) => {
            const { success, output } = read(schema, message);
            if (!success) return;
            const said = await handler(output);
            if (typeof answer === 'function') answer(said ?? {});
          });
        }
      });
    },
  };
}
