import type { DefaultEventsMap, Namespace, Socket } from 'socket.io';
import { type EventsOf, listenersOf } from '#shared/api/events';
import { GameCommands, type GameServerEvents } from '#shared/api/game-events';
import type { Ground } from '../core/family';
import { admitPlayers, type Sender } from '../realtime/signed-in';

export type GameNamespace = Namespace<DefaultEventsMap, GameServerEvents, DefaultEventsMap, Sender>;

/** A page at a table. Who talks is told by its `data`, whatever a command says about it. */
export type GameConnection = Socket<DefaultEventsMap, GameServerEvents, DefaultEventsMap, Sender>;

/** The connections of game rooms. Several families may take the same command, in the order in which they came. */
export function gameNamespace(ground: Ground) {
  const io: GameNamespace = ground.io.of('/game');
  admitPlayers(ground, io);

  return {
    io,
    handle(handlersFor: (sender: GameConnection) => Partial<EventsOf<typeof GameCommands>>): void {
      io.on('connection', (sender) => {
        const connection: Socket = sender;
        for (const [command, listener] of listenersOf(GameCommands, handlersFor(sender))) {
          connection.on(command, listener);
        }
      });
    },
  };
}
