/*
 * Narrows and orders lists of lobby summaries, returning new arrays and leaving the given ones as
 * they are. A lobby stays only if it passes all four filters, and the values in `NO_FILTERS`
 * switch them off.
 */
import type { LobbySummary } from '#shared/api/lobbies';
import type { GameType } from '#shared/games/game-types';
import { matchesQuery } from '#shared/lib/search';
import type { LobbyTierId } from '#shared/lobby/tiers';
import { lobbyTierOf } from './lobby-facts';

export interface LobbyFilters {
  query: string;
  /** "any" for all modes. */
  mode: string;
  game: GameType | null;
  tier: LobbyTierId | null;
}

export const NO_FILTERS: LobbyFilters = { query: '', mode: 'any', game: null, tier: null };

/**
 * One matching text is enough. A lobby without a host name is searched as if the name were empty.
 */
export function matchesLobbyQuery({ title, hostName = '', code }: LobbySummary, query: string): boolean {
  return [title, hostName, code].some((text) => matchesQuery(text, query));
}

export function filterLobbies(lobbies: readonly LobbySummary[], filters: LobbyFilters): LobbySummary[] {
  const { query, mode, game, tier } = filters;
  return lobbies.filter(
    (lobby) =>
      (!game || lobby.gameType === game) &&
      (mode === 'any' || lobby.mode === mode) &&
      (!tier || lobbyTierOf(lobby) === tier) &&
      matchesLobbyQuery(lobby, query),
  );
}

export function sortLobbies(lobbies: readonly LobbySummary[], sort: string): LobbySummary[] {
  const byAge = (one: LobbySummary, other: LobbySummary) => other.createdAt - one.createdAt;
  // Equal player counts give 0, so `||` falls through to the age. Any sort other than 'players'
  // means newest first.
  return lobbies.toSorted((one, other) =>
    sort === 'players' ? other.playerCount - one.playerCount || byAge(one, other) : byAge(one, other),
  );
}
