import type { Ground } from '../core/family';
import { type GameConnection, gameNamespace } from './game-namespace';
import { type GameRoom, gameRooms } from './game-rooms';
import { audienceOf } from './match/match';

const seatOf = (room: GameRoom, playerId: string) => `seat of ${playerId} in ${room.code}`;

/** Where the players of a room are reached: each on the page with which they last came to the table. */
export function seats({ use }: Ground) {
  const { io, handle } = use(gameNamespace);
  const { find } = use(gameRooms);

  const roomOf = ({ data }: GameConnection, roomCode: string) => {
    const room = find(roomCode);
    return room?.playerIds.includes(data.playerId) ? room : null;
  };

  function sitDown(connection: GameConnection, room: GameRoom): void {
    const seat = seatOf(room, connection.data.playerId);
    if (connection.rooms.has(seat)) return;
    // The others go on seeing and hearing that page as long as it doesn't know.
    io.in(seat).emit('game:error', {
      code: 'SEAT_TAKEN',
      message: 'You went on with this match in another window.',
    });
    io.in(seat).socketsLeave([seat, audienceOf(room)]);
    connection.join(seat);
  }

  handle((connection) => ({
    'game:join'({ roomCode }) {
      const room = roomOf(connection, roomCode);
      if (room) sitDown(connection, room);
    },
  }));

  return {
    /**
     * The room in which this page has the player's seat, or null. What was waiting for the connection may come before the
     * join, but a page left open elsewhere doesn't take the seat back.
     */
    seatedIn(connection: GameConnection, roomCode: string): GameRoom | null {
      const room = roomOf(connection, roomCode);
      if (!room) return null;
      const taken = io.adapter.rooms.get(seatOf(room, connection.data.playerId));
      if (!taken) sitDown(connection, room);
      return !taken || taken.has(connection.id) ? room : null;
    },
    /** To send something to one player of the room. */
    at: (room: GameRoom, playerId: string) => io.to(seatOf(room, playerId)),
    /** To send something to all of them. */
    atAll: (room: GameRoom) => io.to(room.playerIds.map((playerId) => seatOf(room, playerId))),
    isSeated: (room: GameRoom, connectionId: string) =>
      room.playerIds.some((playerId) => io.adapter.rooms.get(seatOf(room, playerId))?.has(connectionId)),
  };
}
