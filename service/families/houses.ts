/*
 * Sets up two houses with their members in memory, and answers which houses a player is in and
 * which public ones match a search. The house objects themselves are handed to other families, so
 * a member added elsewhere shows up here at once.
 */
import type { PlayerRecord } from '#shared/api/players';
import type { FoundHouses } from '#shared/api/share-targets';
import { matchesQuery } from '#shared/lib/search';
import type { HouseRole } from '#shared/permissions/domains';
import { sessions } from '../accounts/sessions';
import type { Ground } from '../core/family';
import { players } from '../players/players';

export interface House {
  id: string;
  name: string;
  /** A few capitals. */
  tag: string;
  emblemColor: string;
  imageUrl: string | null;
  /**
   * Decides whether the search finds the house, and whether plain members may invite into it.
   */
  isPublic: boolean;
  /**
   * Keyed by the player record itself, not its id: a copy of a record would not be found, so
   * lookups need the object that the players family hands out.
   */
  members: Map<PlayerRecord, HouseRole>;
}

/** Groups of players. */
export function houses({ http, use }: Ground) {
  const { member } = use(sessions);
  const { juniper, otto, pim, thistle, wren, saffron, marlo } = use(players).cast;

  const misses: House = {
    id: 'critical-misses',
    name: 'Thursday Night Critical Misses',
    tag: 'MISS',
    emblemColor: 'magenta',
    imageUrl: null,
    isPublic: false,
    members: new Map([
      [juniper, 'OWNER'],
      [otto, 'OFFICER'],
      [pim, 'MEMBER'],
      [thistle, 'MEMBER'],
    ]),
  };
  const sleeves: House = {
    id: 'double-sleeved',
    name: 'The Double-Sleeved',
    tag: 'SLV',
    emblemColor: 'cyan',
    imageUrl: null,
    isPublic: true,
    members: new Map([
      [wren, 'OWNER'],
      [saffron, 'MEMBER'],
      [marlo, 'MEMBER'],
    ]),
  };

  const all = [misses, sleeves];
  // Cuts a house down to id and name, which keeps its members out of the answers.
  const listed = (found: readonly House[]): FoundHouses => found.map(({ id, name }) => ({ id, name }));

  http.get('/api/groups/mine', member, (c) =>
    c.json<FoundHouses>(listed(all.filter(({ members }) => members.has(c.var.account.player)))),
  );
  // Private houses are left out whatever the query, even for their own members, who find them
  // under /api/groups/mine.
  http.get('/api/groups', member, (c) => {
    const query = c.req.query('q') ?? '';
    return c.json<FoundHouses>(
      listed(all.filter((house) => house.isPublic && matchesQuery(house.name, query))),
    );
  });

  // An unknown id gives null, which callers turn into their own refusal.
  return { misses, sleeves, all, find: (id: string) => all.find((house) => house.id === id) ?? null };
}
