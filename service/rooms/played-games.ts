import type { PlayerRecord } from '#shared/api/players';

/** Matches in the service's records, by the id under which players ask about them later. */
export function playedGames() {
  const games = new Map<string, ReadonlySet<PlayerRecord>>();
  return {
    add(gameId: string, players: readonly PlayerRecord[]): void {
      games.set(gameId, new Set(players));
    },
    hasPlayed: (gameId: string, player: PlayerRecord) => games.get(gameId)?.has(player) ?? false,
  };
}
