import type { DefaultEventsMap, Server, Socket } from 'socket.io';
import type { EventTable } from '#shared/api/events';
import type { PlayerRecord } from '#shared/api/players';
import type { RootServerEvents } from '#shared/api/root-namespace';
import type { Ground } from '../core/family';
import { answerCommands, type CommandHandlers } from './answer-commands';
import { admitPlayers, type Sender } from './signed-in';

type RootServer = Server<DefaultEventsMap, RootServerEvents, DefaultEventsMap, Sender>;

/** A socket of a signed-in player. Take the sender from its `data`, never from a message. */
export type RootConnection = Socket<DefaultEventsMap, RootServerEvents, DefaultEventsMap, Sender>;

/** The main socket connections of signed-in players, which are open on every screen. */
export function rootNamespace(ground: Ground) {
  const io: RootServer = ground.io;
  admitPlayers(ground, ground.io.of('/'));

  return {
    io,
    /** True if at least one of the player's windows is connected. */
    isConnected: ({ id }: PlayerRecord) => ground.io.sockets.adapter.rooms.has(id),
    /** Registers handlers for the commands of a protocol file on every connection. */
    handle<Table extends EventTable>(
      table: Table,
      handlersFor: (sender: RootConnection) => CommandHandlers<Table>,
    ): void {
      io.on('connection', (sender) => answerCommands(sender, table, handlersFor(sender)));
    },
  };
}
