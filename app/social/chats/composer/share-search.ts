/*
 * Finds what can be mentioned or shared in a message. `searchShareTargets` trims the query, picks
 * the search for the kind and brings every answer into the same form, whether it comes from the
 * service or from the local list of games. Failed requests count as empty, so a caller can't tell
 * them from a search without matches. Ids that don't fit into a share token are removed at the
 * end, for all kinds alike.
 */
import { FoundEvents, FoundHouses, FoundPlayers, FoundShops } from '#shared/api/share-targets';
import { isValidShare, type ShareKind } from '#shared/chat/shares';
import { serviceNow } from '#shared/lib/now';
import type { Read, Schema } from '#shared/lib/reading';
import { matchesQuery } from '#shared/lib/search';
import { ONLINE_GAME_TYPES } from '../../../content/games/game-lists';
import { GAME_NAMES } from '../../../content/games/game-names';
import { callService } from '../../../core/api/call-service';

/** Shorter texts would match nearly everybody. */
export const PLAYER_QUERY_MIN = 2;
/**
 * Limits the results of every kind, and is also the page size in the request for events.
 */
export const RESULTS_MAX = 8;

export interface MentionCandidate {
  /** The id of the player. */
  id: string;
  name: string;
}

export interface ShareTarget {
  id: string;
  label: string;
  /**
   * Shown in small type behind the label, such as the city of a shop.
   */
  hint?: string;
}

/** The kinds that can be searched. Lobbies are shared by their players and rules by the rules panel. */
export const SHARE_SEARCH_KINDS = [
  'event',
  'shop',
  'house',
  'player',
  'leaderboard',
] as const satisfies ShareKind[];

export type ShareSearchKind = (typeof SHARE_SEARCH_KINDS)[number];

/** Returns null on errors, so that a failed search has no results. */
function getServerJson<S extends Schema>(path: string, schema: S): Promise<Read<S> | null> {
  return callService(path, schema).catch(() => null);
}

export async function searchPlayers(query: string): Promise<MentionCandidate[]> {
  const wanted = query.trim();
  // Too short a query is answered without a request.
  if (wanted.length < PLAYER_QUERY_MIN) return [];
  const found = await getServerJson(`/api/players/search?q=${encodeURIComponent(wanted)}`, FoundPlayers);
  return (found ?? []).map(({ id, displayName }) => ({ id, name: displayName }));
}

export function searchGameTypes(query: string): ShareTarget[] {
  // Compares the query with the displayed name, not with the id.
  return ONLINE_GAME_TYPES.map((id) => ({ id, label: GAME_NAMES[id] })).filter(({ label }) =>
    matchesQuery(label, query),
  );
}

/** The player's own Houses come first. */
async function searchHouses(query: string): Promise<ShareTarget[]> {
  // Neither request depends on the other, so they run at the same time. If one fails, the results
  // of the other are still shown.
  const [mine, found] = await Promise.all([
    getServerJson('/api/groups/mine', FoundHouses),
    getServerJson(query ? `/api/groups?q=${encodeURIComponent(query)}` : '/api/groups', FoundHouses),
  ]);
  // The request for the player's own Houses carries no query, so they are filtered here.
  const houses = [...(mine ?? []).filter(({ name }) => matchesQuery(name, query)), ...(found ?? [])];
  // Removes duplicates by id. A Map keeps a repeated key at its first position: with h1 as the
  // player's own House and h2, h1 as found ones, the result is h1, h2.
  return [...new Map(houses.map(({ id, name }) => [id, { id, label: name }])).values()];
}

/**
 * A search may answer at once or later, because the caller awaits both.
 */
type Search = (query: string) => ShareTarget[] | Promise<ShareTarget[]>;

/**
 * The type requires a search for each kind, so a new kind without one doesn't compile.
 */
const SEARCHES: Readonly<Record<ShareSearchKind, Search>> = {
  leaderboard: searchGameTypes,
  house: searchHouses,

  async player(query) {
    return (await searchPlayers(query)).map(({ id, name }) => ({ id, label: name }));
  },

  async shop(query) {
    const found = await getServerJson(`/api/shops?q=${encodeURIComponent(query)}&page=1`, FoundShops);
    return (found?.shops ?? []).map(({ id, name, city }) => ({ id, label: name, hint: city }));
  },

  async event(query) {
    const from = encodeURIComponent(new Date(serviceNow()).toISOString());
    const path = `/api/events?q=${encodeURIComponent(query)}&page=1&pageSize=${RESULTS_MAX}&from=${from}`;
    const found = await getServerJson(path, FoundEvents);
    return (found?.events ?? []).map(({ id, title }) => ({ id, label: title }));
  },
};

export async function searchShareTargets(kind: ShareSearchKind, query: string): Promise<ShareTarget[]> {
  // Trimming here lets `searchHouses` treat a query of spaces as empty and request the list
  // without `q`.
  const found = await SEARCHES[kind](query.trim());
  // A token with an invalid id could not be read when the message is shown.
  return found.filter(({ id }) => isValidShare(kind, id)).slice(0, RESULTS_MAX);
}
