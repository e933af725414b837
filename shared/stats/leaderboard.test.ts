/*
 * Checks which games have a leaderboard or win rates, and how the service's untyped rows are
 * turned into a player's rank and a list of top heroes. Malformed entries are mixed in, as the
 * code has to skip them without failing.
 */
import { expect, test } from 'vitest';
import { GAME_TYPES } from '#shared/games/game-types';
import { hasRankedLeaderboard, leaderboardShowsWinRate, myRankFrom, topHeroesOf } from './leaderboard';

test('the games played online are ranked, all playable ones but Riftbound show win rates', () => {
  expect(GAME_TYPES.filter(hasRankedLeaderboard)).toEqual([
    'DICE_THRONE',
    'POKEMON_TCG',
    'MTG',
    'LORCANA',
    'YU_GI_OH',
    'ONE_PIECE_TCG',
    'STAR_WARS_UNLIMITED',
  ]);
  expect(GAME_TYPES.filter((type) => !leaderboardShowsWinRate(type))).toEqual(['RIFTBOUND', 'OTHER']);
});

test('a player beyond the requested rows is "outside", not "unranked"', () => {
  const rows = (count: number) =>
    Array.from({ length: count }, (_, i) => ({ playerId: `p${i}`, rank: i + 1 }));
  const ready = { status: 'ready', skillRating: 0, gamesPlayed: 0 };
  // 100 rows reach the limit of the request, so the player may be further down. With 99 the list
  // is complete and the player isn't in it.
  expect(myRankFrom(rows(100), 'me')).toEqual({ status: 'outside' });
  expect(myRankFrom(rows(99), 'me')).toEqual({ status: 'unranked' });
  expect(myRankFrom(rows(99), 'p4')).toEqual({ ...ready, rank: 5, total: 99 });
  // The null entry is skipped in the search but counts towards the length, which makes 100 rows
  // and hides the total.
  expect(myRankFrom([null, ...rows(99)], 'p4')).toEqual({ ...ready, rank: 5, total: null });
  expect(myRankFrom({ error: 'down' }, 'me')).toEqual({ status: 'error' });
});

test('top heroes keep their order, and missing values are calculated or null', () => {
  const heroes = topHeroesOf([
    { characterSlug: 'monk', characterName: 'Monk', wins: 2, losses: 1 },
    { name: 'nobody' },
    { slug: 'thor', wins: 9 },
    { slug: 'loki', name: 'Loki', losses: 0 },
    ...['a', 'b', 'c'].map((slug) => ({ slug, winRate: 50 })),
  ]);
  // The entry without a slug is dropped before the list is cut to five, so `b` still fits and `c`
  // doesn't.
  expect(heroes.map(({ slug }) => slug)).toEqual(['monk', 'thor', 'loki', 'a', 'b']);
  expect(heroes.slice(0, 3)).toEqual([
    { slug: 'monk', name: 'Monk', wins: 2, losses: 1, winRate: 66.7 },
    { slug: 'thor', name: 'thor', wins: 9, losses: null, winRate: null },
    { slug: 'loki', name: 'Loki', wins: 0, losses: 0, winRate: 0 },
  ]);
  expect(topHeroesOf(null)).toEqual([]);
});
