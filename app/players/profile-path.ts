/** The path of a player's profile. */
export function profilePath(playerId: string): string {
  return `/profile?player=${encodeURIComponent(playerId)}`;
}
