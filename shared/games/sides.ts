interface Seat {
  id: string;
  team?: string;
}

/** Whether two players win and lose together. Without a team everybody plays for themselves. */
export function areOnOneSide(one: Seat, other: Seat): boolean {
  return one.id === other.id || (one.team !== undefined && one.team === other.team);
}
