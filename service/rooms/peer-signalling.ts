import type { Ground } from '../core/family';
import { type GameConnection, gameNamespace } from './game-namespace';
import { seats } from './seats';

interface Address {
  roomCode: string;
  /** The only other player needn't be named. */
  to?: string;
}

/** Passes on what the players of a room need to see each other. */
export function peerSignalling({ use }: Ground) {
  const { handle } = use(gameNamespace);
  const { take, at } = use(seats);

  function* others(sender: GameConnection, { roomCode, to }: Address) {
    const room = take(sender, roomCode);
    for (const playerId of room?.playerIds ?? []) {
      const isMeant = to === undefined || to === playerId;
      if (room && isMeant && playerId !== sender.data.playerId) yield at(room, playerId);
    }
  }

  handle((sender) => {
    const from = sender.data.playerId;
    return {
      'webrtc:ready'(address) {
        for (const other of others(sender, address)) other.emit('webrtc:peer_ready', { from });
      },
      'webrtc:signal'({ description, ...address }) {
        for (const other of others(sender, address)) other.emit('webrtc:signal', { from, description });
      },
      'webrtc:ice_candidate'({ candidate, ...address }) {
        for (const other of others(sender, address)) other.emit('webrtc:ice_candidate', { from, candidate });
      },
    };
  });
}
