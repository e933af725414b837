/*
 * Passes WebRTC messages from a seated player on to the others in the room and adds the sender's
 * id as `from`. `others` picks the receivers for every event here. For a sender without a seat it
 * returns an empty list, so the message is dropped without an answer.
 */
import type { Ground } from '../core/family';
import { type GameConnection, gameNamespace } from './game-namespace';
import { seats } from './seats';

interface Address {
  roomCode: string;
  /** The id of the receiver. May be missing when there is only one other player. */
  to?: string;
}

/** Forwards WebRTC signals between the players of a room. */
export function peerSignalling({ use }: Ground) {
  const { handle } = use(gameNamespace);
  const { seatedIn, at } = use(seats);

  function others(sender: GameConnection, { roomCode, to }: Address) {
    const room = seatedIn(sender, roomCode);
    if (!room) return [];
    // Without `to`, each id is compared with itself and all other players match. A `to` that names
    // the sender or a stranger matches nobody.
    const ids = room.playerIds.filter((id) => id !== sender.data.playerId && (to ?? id) === id);
    return ids.map((id) => at(room, id));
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
