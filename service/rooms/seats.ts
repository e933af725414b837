import type { Ground } from '../core/family';
import { type GameConnection, gameNamespace } from './game-namespace';
import { type GameRoom, gameRooms } from './game-rooms';

const seatOf = (room: GameRoom, playerId: string) => `seat of ${playerId} in ${room.code}`;

/** Where the players of a room are reached: each on the page with which they last came to the table. */
export function seats({ use }: Ground) {
  const { io, handle } = use(gameNamespace);
  const { find } = use(gameRooms);

  /** Seats the player, unless they sit there already. Null when they have no seat in such a room. */
  function take(connection: GameConnection, roomCode: string): GameRoom | null {
    const room = find(roomCode);
    const { playerId } = connection.data;
    if (!room?.playerIds.includes(playerId)) return null;
    const seat = seatOf(room, playerId);
    if (!connection.rooms.has(seat)) {
      io.in(seat).socketsLeave(seat);
      connection.join(seat);
    }
    return room;
  }

  handle((connection) => ({
    'game:join'({ roomCode }) {
      take(connection, roomCode);
    },
  }));

  return {
    take,
    /** To send something to one player of the room. */
    at: (room: GameRoom, playerId: string) => io.to(seatOf(room, playerId)),
    /** To send something to all of them. */
    atAll: (room: GameRoom) => io.to(room.playerIds.map((playerId) => seatOf(room, playerId))),
    isSeated: (room: GameRoom, connectionId: string) =>
      room.playerIds.some((playerId) => io.adapter.rooms.get(seatOf(room, playerId))?.has(connectionId)),
  };
}
