import type { PlayerRecord } from '#shared/api/players';

/** A table that players were brought to. */
export interface GameRoom {
  readonly code: string;
  readonly hostId: string;
  /** In the order of their seats. */
  readonly playerIds: readonly string[];
  /** Of the tournament that the match belongs to. */
  readonly staffIds: readonly string[];
}

interface NewRoom {
  code: string;
  players: readonly PlayerRecord[];
  /** The first player, unless somebody else hosts. */
  host?: PlayerRecord;
  staff?: readonly PlayerRecord[];
}

const idsOf = (players: readonly PlayerRecord[]) => players.map(({ id }) => id);

/** Who sits at which table, and who may look on. */
export function gameRooms() {
  const rooms = new Map<string, GameRoom>();
  return {
    find: (code: string) => rooms.get(code) ?? null,
    open({ code, players, host = players[0], staff = [] }: NewRoom): GameRoom {
      const room = { code, hostId: host?.id ?? '', playerIds: idsOf(players), staffIds: idsOf(staff) };
      rooms.set(code, room);
      return room;
    },
  };
}
