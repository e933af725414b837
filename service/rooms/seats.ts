import { textOf } from '#shared/lib/texts';
import type { Ground } from '../core/family';
import { type GameConnection, gameNamespace } from './game-namespace';
import { type GameRoom, gameRooms } from './game-rooms';
import { audienceOf } from './match/match';

const SEAT_TAKEN = { code: 'SEAT_TAKEN', message: 'You went on with this match in another window.' };

/**
 * Identifies a window across reconnects: Socket.IO's client then sends the `pid` that `seats` assigned to it. Other
 * clients get a new value each time.
 */
const visitOf = ({ handshake, id }: GameConnection) => textOf(handshake.auth.pid) || id;

const seatOf = ({ id }: GameRoom, playerId: string) => `seat of ${playerId} in ${id}`;

/** Routes messages to the players of a room. Each player is reached in the window that joined the table last. */
export function seats({ use }: Ground) {
  const { io } = use(gameNamespace);
  const { find } = use(gameRooms);

  // Sends `pid` to the client when the socket opens. The property is private in Socket.IO's types: it belongs to the
  // option `connectionStateRecovery`, which we can't use because it adds an argument to every event.
  io.use((connection, next) => {
    Object.assign(connection, { pid: visitOf(connection) });
    next();
  });

  /** The ids of all windows that have ever had a seat. */
  const visits = new Set<string>();

  const roomOf = ({ data }: GameConnection, roomCode: string) => {
    const room = find(roomCode);
    return room?.playerIds.includes(data.playerId) ? room : null;
  };

  /**
   * Gives the player's seat to this window. Returns false when another window has it and this one has only reconnected
   * by itself: its player has moved on, and the opponents would see an empty chair.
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
    // The old window must be told, so that it closes its peer connections. Otherwise the opponents keep receiving its
    // camera.
    io.in(seat).emit('game:error', SEAT_TAKEN);
    io.in(seat).socketsLeave([seat, audienceOf(room)]);
    connection.join(seat);
    return true;
  }

  return {
    sitDown,
    /**
     * The room in which this window has the player's seat, or null. After a reconnect, queued commands can arrive
     * before `game:join`, so an empty seat is taken here, too. A window left open elsewhere doesn't take back a seat
     * that is occupied.
     */
    seatedIn(connection: GameConnection, roomCode: string): GameRoom | null {
      const room = roomOf(connection, roomCode);
      if (!room) return null;
      const taken = io.adapter.rooms.get(seatOf(room, connection.data.playerId));
      if (!taken) sitDown(connection, room);
      return !taken || taken.has(connection.id) ? room : null;
    },
    /** Addresses one player of the room. */
    at: (room: GameRoom, playerId: string) => io.to(seatOf(room, playerId)),
    /** Addresses all players of the room. */
    atAll: (room: GameRoom) => io.to(room.playerIds.map((playerId) => seatOf(room, playerId))),
    isSeated: (room: GameRoom, connectionId: string) =>
      room.playerIds.some((playerId) => io.adapter.rooms.get(seatOf(room, playerId))?.has(connectionId)),
  };
}
