import type { DefaultEventsMap, Server, Socket } from 'socket.io';
import type { EventTable } from '#shared/api/events';
import type { PlayerRecord } from '#shared/api/players';
import type { RootServerEvents } from '#shared/api/root-namespace';
import type { Ground } from '../core/family';
import { answerCommands, type CommandHandlers } from './answer-commands';
import { admitPlayers, type Sender } from './signed-in';

type RootServer = Server<DefaultEventsMap, RootServerEvents, DefaultEventsMap, Sender>;

/** A page of a signed-in player. Who talks is told by its `data`, whatever a message says about it. */
export type RootConnection = Socket<DefaultEventsMap, RootServerEvents, DefaultEventsMap, Sender>;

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
      handlersFor: (sender: RootConnection) => CommandHandlers<Table>,
    ): void {
      io.on('connection', (sender) => answerCommands(sender, table, handlersFor(sender)));
    },
  };
}
