import type { Socket } from 'socket.io-client';
import type { GameCommands } from '#shared/api/game-events';
import { getGameSocket } from '../../core/realtime/game-socket';

/** The sender of a command. */
export interface GameSeat {
  roomCode: string;
  playerId: string;
}

type Payload<Command extends keyof GameCommands> = NonNullable<Parameters<GameCommands[Command]>[0]>;

/** Names of the commands that carry their sender. */
export type SeatCommand = {
  [Command in keyof GameCommands]: Payload<Command> extends GameSeat ? Command : never;
}[keyof GameCommands];

type Details<Command extends SeatCommand> = Omit<Payload<Command>, keyof GameSeat>;

/** The remaining fields of a command; optional if none of them is required. */
export type DetailsOf<Command extends SeatCommand> =
  object extends Details<Command> ? [details?: Details<Command>] : [details: Details<Command>];

/** Sends a command to the room. The service answers with the next game state. */
export function emitGame<Command extends SeatCommand>(
  { roomCode, playerId }: GameSeat,
  command: Command,
  ...[details]: DetailsOf<Command>
): void {
  const connection: Socket = getGameSocket();
  connection.emit<string>(command, { ...details, roomCode, playerId });
}
