import type { Socket } from 'socket.io-client';
import type { LobbyCommands } from '#shared/api/lobbies';
import { getSocket } from '../../core/realtime/socket';

/** Says something in the lobby that the player is in. What comes of it is told by the lobby's next state. */
export function sendToLobby<Command extends keyof LobbyCommands>(
  command: Command,
  ...values: Parameters<LobbyCommands[Command]>
): void {
  const connection: Pick<Socket, 'emit'> = getSocket();
  const event: string = command;
  connection.emit(event, ...values);
}
