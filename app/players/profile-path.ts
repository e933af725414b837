/** The profile page of a player. */
export function profilePath(playerId: string): string {
  return `/profile?player=${encodeURIComponent(playerId)}`;
}
