import type { GameConnection } from '../game-namespace';
import type { Match } from './match';
import { tellProposal } from './proposal-queue';

/**
 * Sends the chat and all open questions to a client that has just joined. Questions that were settled meanwhile are
 * cancelled explicitly, because a reconnecting client would still show them.
 */
export function catchUp(connection: GameConnection, match: Match): void {
  const { chat, openProposal, elimination, declaration, timer, cameras, rematch, state, nextRoom } = match;
  for (const message of chat) connection.emit('game:chat', message);
  if (openProposal) tellProposal(match, connection.id, openProposal);
  else connection.emit('game:proposal_cancelled');
  if (elimination) connection.emit('game:elimination_pending', elimination);
  else connection.emit('game:elimination_cancelled');
  if (declaration) connection.emit('game:result_declared', declaration);
  else connection.emit('game:result_rejected');
  if (timer) connection.emit('game:timer_started', timer);
  else connection.emit('game:timer_cancelled');
  for (const [playerId, settings] of cameras) {
    if (playerId !== connection.data.playerId)
      connection.emit('game:camera_settings', { playerId, ...settings });
  }
  connection.emit('game:rematch_requested', { accepted: [...rematch], total: state.players.length });
  if (nextRoom) connection.emit('game:rematch_ready', { roomCode: nextRoom });
}
