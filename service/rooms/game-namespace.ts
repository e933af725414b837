import type { DefaultEventsMap, Namespace, Socket } from 'socket.io';
import { type EventsOf, listenersOf } from '#shared/api/events';
import { GameCommands, type GameServerEvents } from '#shared/api/game-events';
import type { Ground } from '../core/family';
import { admitPlayers, type Sender } from '../realtime/signed-in';

export type GameNamespace = Namespace<DefaultEventsMap, GameServerEvents, DefaultEventsMap, Sender>;

/** A client's socket at a table. Take the sender from its `data`, never from a command. */
export type GameConnection = Socket<DefaultEventsMap, GameServerEvents, DefaultEventsMap, Sender>;

/**
 * The socket namespace of game rooms. When several families handle the same command, they are called in the order in
 * which they registered.
 */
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
