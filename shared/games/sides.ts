interface Seat {
  id: string;
  team?: string;
}

/** Whether two players are the same or on the same team. */
export function areOnOneSide(one: Seat, other: Seat): boolean {
  return one.id === other.id || (one.team !== undefined && one.team === other.team);
}

export function rivalsOf<P extends Seat>(me: Seat, players: readonly P[]): P[] {
  return players.filter((player) => !areOnOneSide(player, me));
}
