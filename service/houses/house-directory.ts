/*
 * Lists, counts and founds Houses, with the house book as their store. The list call filters all
 * Houses by the query, ranks the rest by one of the `ORDERS`, cuts out a page and shapes its rows
 * for the asking player. A second list holds the Houses that the player belongs to or has asked to
 * join. The statistics are worked out afresh at each call. Founding checks the profile before the
 * House is added, so a refused one leaves no trace.
 */
import {
  HouseProfile,
  type House as HouseRecord,
  type HouseStats,
  type HousesAnswer,
  type MyHouse,
} from '#shared/api/houses';
import { GAME_TYPES } from '#shared/games/game-types';
import { clamp } from '#shared/lib/numbers';
import { ownValue } from '#shared/lib/records';
import { matchesQuery } from '#shared/lib/search';
import { mostFirst, sortedBy } from '#shared/lib/sorting';
import { sumOf } from '#shared/stats/measures';
import { sessions } from '../accounts/sessions';
import { clock } from '../core/clock';
import type { Ground } from '../core/family';
import { readBody } from '../core/request-body';
import { queryNumber } from '../core/search-query';
import { activityOf, type House, mayDo, newHouse, newMember } from './house';
import { houseBook } from './house-book';
import { readIdentity, requireSound } from './house-form';
import { houseRecord, houseRow, isHiddenFrom, statusIn } from './house-records';

/**
 * Both the default length of a page and the most that a request can get.
 */
const ROWS_MAX = 60;

/** The sort orders of the list; the greatest value comes first. */
const ORDERS = {
  members: ({ members }) => members.size,
  newest: ({ createdAt }) => createdAt.getTime(),
  // Only the first activity counts. A House without any gets 0 and so comes after the active ones.
  active: (house) => activityOf(house)[0]?.at.getTime() ?? 0,
} satisfies Record<string, (house: House) => number>;

/** The searchable list of Houses, and the call to found one. */
export function houseDirectory({ http, use }: Ground) {
  const { now } = use(clock);
  const { member, verified } = use(sessions);
  const book = use(houseBook);

  http.get('/api/groups', member, (c) => {
    const { player } = c.var.account;
    const { q = '', games, type, region, recruiting, playstyle, sort, paged } = c.req.query();
    // Without `games` this is empty and the filter lets every House through. With several games,
    // one in common is enough.
    const wantedGames = games?.split(',') ?? [];
    const found = book
      .all()
      .filter((house) => !isHiddenFrom(house, player))
      .filter(({ name, tag }) => matchesQuery(name, q) || matchesQuery(tag, q))
      .filter((house) => wantedGames.length === 0 || house.games.some((game) => wantedGames.includes(game)))
      .filter((house) => (!type || house.type === type) && (!region || house.region === region))
      .filter((house) => !recruiting || house.recruiting)
      // A House that plays both casually and competitively matches either filter.
      .filter((house) => !playstyle || house.playstyle === playstyle || house.playstyle === 'BOTH');
    // A missing or unknown sort order falls back to the number of members.
    const rankOf = ownValue(ORDERS, sort) ?? ORDERS.members;
    const ranked = found.map((house) => ({ house, rank: rankOf(house) }));
    // Negative offsets start at 0, and fractions are cut off, so 2.9 becomes 2.
    const offset = Math.max(0, Math.trunc(queryNumber(c, 'offset') ?? 0));
    // A limit of 0 becomes 1, and one of 500 becomes 60.
    const limit = clamp(Math.trunc(queryNumber(c, 'limit') ?? ROWS_MAX), 1, ROWS_MAX);
    const rows = sortedBy(ranked, mostFirst('rank'))
      .slice(offset, offset + limit)
      .map(({ house }) => houseRow(house, player));
    // `total` counts the matches before the page is cut out. Without `paged` the answer is the
    // bare array of rows.
    return c.json<HousesAnswer>(paged ? { rows, total: found.length } : rows);
  });

  http.get('/api/groups/mine', member, (c) => {
    const { player } = c.var.account;
    return c.json<MyHouse[]>(
      book.all().flatMap((house) => {
        // A player who is still waiting has no entry in `members`, so the role below falls back to
        // `MEMBER`.
        const myStatus = statusIn(house, player);
        // The empty array makes `flatMap` leave this House out.
        if (myStatus !== 'ACTIVE' && myStatus !== 'PENDING') return [];
        return [
          {
            ...houseRow(house, player),
            myRole: house.members.get(player)?.role ?? 'MEMBER',
            myStatus,
            pendingCount: mayDo(house, player, 'members.approve') ? house.requests.size : 0,
          },
        ];
      }),
    );
  });

  http.get('/api/groups/stats', member, (c) => {
    const houses = book.all();
    // The first seven characters of the ISO text are the year and the month in UTC, so the
    // server's time zone makes no difference.
    const isThisMonth = ({ startsAt }: { startsAt: Date }) =>
      startsAt.toISOString().slice(0, 7) === now().toISOString().slice(0, 7);
    const popularGames = GAME_TYPES.map((gameType) => ({
      gameType,
      houses: houses.filter(({ games }) => games.includes(gameType)).length,
    }));
    return c.json<HouseStats>({
      housesActive: houses.length,
      members: sumOf(houses.map(({ members }) => members.size)),
      eventsThisMonth: sumOf(houses.map(({ events }) => events.filter(isThisMonth).length)),
      popularGames: sortedBy(popularGames, mostFirst('houses')).filter((game) => game.houses > 0),
    });
  });

  http.post('/api/groups', verified, async (c) => {
    const { player } = c.var.account;
    // Takes the images out of the body so that the spreads below can't carry them into the new
    // House.
    const { imageUrl: _, bannerUrl: _banner, emblemColor, ...profile } = await readBody(c, HouseProfile);
    // An empty or missing colour leaves the key out altogether, because `requireSound` checks any
    // colour that isn't undefined.
    const given = { ...profile, ...(emblemColor && { emblemColor }) };
    requireSound(given);
    // The tidied name and tag must come after `given` to replace the raw ones. The founder starts
    // as the only member and as the owner.
    const house = newHouse({
      ...given,
      ...readIdentity(profile),
      description: profile.description?.trim() || null,
      code: book.newCode(),
      createdAt: now(),
      members: new Map([[player, newMember('OWNER', now())]]),
    });
    book.add(house);
    return c.json<HouseRecord>(houseRecord(house, player), 201);
  });
}
