import type { Ground } from '../core/family';
import { type GameConnection, gameNamespace } from './game-namespace';
import { seats } from './seats';

/** Passes on what the two players of a room need to see each other. Larger tables show no cameras yet. */
export function peerSignalling({ use }: Ground) {
  const { handle } = use(gameNamespace);
  const { take, at } = use(seats);

  function toOpponent(sender: GameConnection, roomCode: string) {
    const room = take(sender, roomCode);
    const [opponentId, ...more] = room?.playerIds.filter((id) => id !== sender.data.playerId) ?? [];
    return room && opponentId && more.length === 0 ? at(room, opponentId) : null;
  }

  handle((sender) => ({
    'webrtc:ready': ({ roomCode }) => {
      toOpponent(sender, roomCode)?.emit('webrtc:peer_ready');
    },
    'webrtc:signal': ({ roomCode, description }) => {
      toOpponent(sender, roomCode)?.emit('webrtc:signal', { description });
    },
    'webrtc:ice_candidate': ({ roomCode, candidate }) => {
      toOpponent(sender, roomCode)?.emit('webrtc:ice_candidate', { candidate });
    },
  }));
}
