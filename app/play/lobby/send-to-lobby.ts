import type { Socket } from 'socket.io-client';
import type { LobbyCommands } from '#shared/api/lobbies';
import { getSocket } from '../../core/realtime/socket';

/** Sends a command to the player's lobby. The result arrives as the next state of the lobby. */
export function sendToLobby<Command extends keyof LobbyCommands>(
  command: Command,
  ...values: Parameters<LobbyCommands[Command]>
): void {
  const connection: Pick<Socket, 'emit'> = getSocket();
  const event: string = command;
  connection.emit(event, ...values);
}
