import type { Namespace } from 'socket.io';
import type { PlayerRecord } from '#shared/api/players';
import { sessions } from '../accounts/sessions';
import type { Ground } from '../core/family';

/** The signed-in player of a connection. */
export interface Sender {
  playerId: string;
  player: PlayerRecord;
}

/**
 * Admits only signed-in players to a namespace and disconnects them when their sessions end. Each socket joins a room
 * named after its player's id.
 */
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
