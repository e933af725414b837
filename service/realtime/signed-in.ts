import type { Namespace } from 'socket.io';
import { sessions } from '../accounts/sessions';
import type { Ground } from '../core/family';

/** Lets signed-in players alone into a namespace. Each connection is in a room that has its player's id as name. */
export function admitPlayers({ use }: Ground, namespace: Pick<Namespace, 'use'>): void {
  const { accountOf } = use(sessions);
  namespace.use((socket, next) => {
    const account = accountOf(socket.handshake.auth.token);
    if (!account) return next(new Error('Sign in to continue.'));
    socket.data.playerId = account.player.id;
    socket.join(account.player.id);
    next();
  });
}
