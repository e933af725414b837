/**
 * Builds the route of a lobby, encoding the code so that a character such as "/" cannot split the
 * path.
 */
export function lobbyPath(code: string): string {
  return `/lobby/${encodeURIComponent(code)}`;
}
