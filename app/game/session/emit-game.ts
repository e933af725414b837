import type { Socket } from 'socket.io-client';
import type { GameCommands } from '#shared/api/game-events';
import { getGameSocket } from '../../core/realtime/game-socket';

/** Who says it, and in which room. */
export interface GameSeat {
  roomCode: string;
  playerId: string;
}

type Payload<Command extends keyof GameCommands> = NonNullable<Parameters<GameCommands[Command]>[0]>;

/** The commands that name their sender. */
export type SeatCommand = {
  [Command in keyof GameCommands]: Payload<Command> extends GameSeat ? Command : never;
}[keyof GameCommands];

type Details<Command extends SeatCommand> = Omit<Payload<Command>, keyof GameSeat>;

/** What else a command says, which may be nothing. */
export type DetailsOf<Command extends SeatCommand> =
  object extends Details<Command> ? [details?: Details<Command>] : [details: Details<Command>];

/** Sends a command of the table. Its answer is the room's next state. */
export function emitGame<Command extends SeatCommand>(
  { roomCode, playerId }: GameSeat,
  command: Command,
  ...[details]: DetailsOf<Command>
): void {
  const connection: Socket = getGameSocket();
  connection.emit<string>(command, { ...details, roomCode, playerId });
}
