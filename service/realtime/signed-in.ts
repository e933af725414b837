import type { Namespace } from 'socket.io';
import type { PlayerRecord } from '#shared/api/players';
import { sessions } from '../accounts/sessions';
import type { Ground } from '../core/family';

/** Whoever talks on a connection. */
export interface Sender {
  playerId: string;
  player: PlayerRecord;
}

/** Lets signed-in players alone into a namespace, for as long as they are. Each connection is in a room that has its player's id as name. */
export function admitPlayers({ use }: Ground, namespace: Pick<Namespace, 'use' | 'in'>): void {
  const { accountOf, onClosed } = use(sessions);
  onClosed(({ id }) => namespace.in(id).disconnectSockets());
  namespace.use((socket, next) => {
    const account = accountOf(socket.handshake.auth.token);
    if (!account) return next(new Error('Sign in to continue.'));
    const { player } = account;
    socket.data = { player, playerId: player.id } satisfies Sender;
    socket.join(player.id);
    next();
  });
}
