import { textOf } from '#shared/lib/texts';
import type { Ground } from '../core/family';
import { type GameConnection, gameNamespace } from './game-namespace';
import { type GameRoom, gameRooms } from './game-rooms';
import { audienceOf } from './match/match';

const SEAT_TAKEN = { code: 'SEAT_TAKEN', message: 'You went on with this match in another window.' };

/**
 * Stays the same when a page's connection comes back: Socket.IO's client then sends the `pid` that `seats` gave it. Other
 * clients count as new each time.
 */
const visitOf = ({ handshake, id }: GameConnection) => textOf(handshake.auth.pid) || id;

const seatOf = ({ id }: GameRoom, playerId: string) => `seat of ${playerId} in ${id}`;

/** Where the players of a room are reached: each on the page with which they last came to the table. */
export function seats({ use }: Ground) {
  const { io } = use(gameNamespace);
  const { find } = use(gameRooms);

  // Sent to the client as the connection opens. Socket.IO's types keep it private: it is made for the option
  // `connectionStateRecovery`, which would also add an argument to every event.
  io.use((connection, next) => {
    Object.assign(connection, { pid: visitOf(connection) });
    next();
  });

  /** All that have ever had a seat. */
  const visits = new Set<string>();

  const roomOf = ({ data }: GameConnection, roomCode: string) => {
    const room = find(roomCode);
    return room?.playerIds.includes(data.playerId) ? room : null;
  };

  /**
   * Gives the player's seat to this page, and answers false when it may not have it: a page whose line was down while its
   * player went on elsewhere comes back by itself, and would show the others an empty chair.
   */
  function sitDown(connection: GameConnection, room: GameRoom): boolean {
    const seat = seatOf(room, connection.data.playerId);
    if (connection.rooms.has(seat)) return true;
    const visit = visitOf(connection);
    const [holderId = ''] = io.adapter.rooms.get(seat) ?? [];
    const holder = io.sockets.get(holderId);
    if (holder && visitOf(holder) !== visit && visits.has(visit)) {
      connection.emit('game:error', SEAT_TAKEN);
      return false;
    }
    visits.add(visit);
    // The others go on seeing and hearing that page as long as it doesn't know.
    io.in(seat).emit('game:error', SEAT_TAKEN);
    io.in(seat).socketsLeave([seat, audienceOf(room)]);
    connection.join(seat);
    return true;
  }

  return {
    sitDown,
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
