/*
 * Checks which matches reach ratings and statistics by changing the match book directly and then
 * reading the figures back through the HTTP API. A test signs in two players, builds a match with
 * `playedMatch`, and puts it in with `add`, mostly followed by `settle`. Where generated sample
 * matches contribute to a figure, the test reads it beforehand and compares the difference,
 * because its absolute value isn't known.
 */
import { expect, test } from 'vitest';
import type { HeroStatRow, MatchHistoryEntry } from '#shared/api/stats';
import { signInAs, startTestService } from '../testing/visitors';
import { matchBook } from './match-book';
import { playedMatch } from './testing/played-matches';

test('a finished match counts in all statistics until its result is undone', async () => {
  const service = await startTestService();
  const { call, player } = signInAs(service, 'NewtAtDawn');
  const rival = signInAs(service, 'JuniperVale').player;
  // The cast lets a path put together at run time pass where `call` expects a known route.
  const ask = async (path: string) => (await call(`GET ${path}` as 'GET /')).body;

  async function figures() {
    // `Promise.all` keeps the order of the paths, so the names on the left must stay in the same
    // order as the list.
    const [profile, stats, heroes, history, all, drafts] = await Promise.all(
      [
        `/api/players/${player.id}/profile`,
        `/api/stats/${player.id}`,
        `/api/stats/${player.id}/heroes`,
        `/api/stats/${player.id}/history?limit=50`,
        '/api/leaderboard/DICE_THRONE/characters',
        '/api/leaderboard/draft-stats',
      ].map(ask),
    );
    return {
      profile: profile.byGame.DICE_THRONE?.wins ?? 0,
      ranks: profile.ranks,
      damage: stats.stats.total_damage_dealt,
      elo: stats.player.eloRating,
      heroes: heroes.map(({ slug, wins }: HeroStatRow) => `${slug} ${wins}`),
      history: history.map(({ id }: MatchHistoryEntry) => id),
      monks: all.characters.find((hero: { characterSlug: string }) => hero.characterSlug === 'monk').picks,
      drafts: drafts.totalDrafts,
    };
  }
  // Reading the figures first also fills the cache of the match book, so the later reads show
  // whether `add` and `settle` keep or clear it correctly.
  const before = await figures();
  expect(before).toMatchObject({ profile: 0, ranks: {}, damage: 0, elo: 1200, heroes: [], history: [] });

  const book = service.use(matchBook);
  const { seats, ...match } = playedMatch('tonight', [player, rival], { bans: ['ninja'] });
  // Without results the match yields no plays, so `add` leaves the cached statistics in place and
  // the figures must stay equal to `before`.
  book.add({ ...match, endedAt: null, seats: seats.map((seat) => ({ ...seat, result: null })) });
  expect(await figures()).toEqual(before);
  // Only `settle` moves ratings; `add` stores a match without touching them. The seats passed here
  // carry the results that were blanked above.
  book.settle('tonight', Date.now(), seats);
  // The player has 1200 points against 1486, so the chance to win is 1 / (1 + 10 ** (286 / 400)),
  // about 0.16. The win brings 32 * (1 - 0.16), rounded to 27, hence 1227.
  expect(await figures()).toEqual({
    profile: 1,
    ranks: { DICE_THRONE: expect.any(Number) },
    damage: 40,
    elo: 1227,
    heroes: ['monk 1'],
    history: ['tonight'],
    monks: before.monks + 2,
    drafts: before.drafts + 1,
  });
  // The rival loses the same 27 points: 1486 - 27 = 1459. Both gains are computed before either
  // rating is written, so the order of the seats doesn't matter.
  expect(rival.skillRatings.DICE_THRONE).toBe(1459);

  // Runs the stored undo function, which subtracts the gains, and sets the results back to null.
  // The match stays in the book as a running one.
  book.resume('tonight');
  expect(await figures()).toEqual({ ...before, elo: 1200 });
  expect(rival.skillRatings.DICE_THRONE).toBe(1486);
});

test('a casual match counts in no statistics, but has a replay', async () => {
  const service = await startTestService();
  const { call, player } = signInAs(service, 'NewtAtDawn');
  const rival = signInAs(service, 'JuniperVale').player;
  const { seats, ...match } = playedMatch('fun', [player, rival], { isRanked: false, isCasual: true });
  // Blanks the results again, so that the casual match takes the same path through `settle` as a
  // rated one.
  service.use(matchBook).add({ ...match, seats: seats.map((seat) => ({ ...seat, result: null })) });
  service.use(matchBook).settle('fun', Date.now(), seats);
  expect((await call(`GET /api/stats/${player.id}/history?limit=50`)).body).toEqual([]);
  expect((await call(`GET /api/stats/${player.id}`)).body.combined.gamesPlayed).toBe(0);
  // The match is still listed with its result here, although `playsOfMatch` leaves casual matches
  // out of the plays behind the statistics.
  expect((await call(`GET /api/games?playerId=${player.id}`)).body).toMatchObject([{ result: 'WIN' }]);
});

test("an unrated tournament is in the player's history, but in no statistics", async () => {
  const service = await startTestService();
  const { call, player } = signInAs(service, 'NewtAtDawn');
  const rival = signInAs(service, 'JuniperVale').player;
  // Has no `outcome` function, so the places come from the wins in the match records.
  const tournament = { id: 'fun', name: 'For Fun', isOnline: false, isUnrated: true };
  const ask = async (path: string) => (await call(`GET ${path}` as 'GET /')).body;
  const boards = () => ask('/api/leaderboard/DICE_THRONE/throne-room');
  const before = await boards();
  // A "throne_room" match counts as played in person even when it isn't ranked, so only
  // `isUnrated` keeps this one off the board.
  const match = playedMatch('m', [player, rival], { surface: 'throne_room', isRanked: false, tournament });
  service.use(matchBook).add(match);
  expect(await boards()).toEqual(before);
  expect((await ask(`/api/stats/${player.id}`)).combined.gamesPlayed).toBe(0);
  expect(await ask(`/api/players/${player.id}/tournaments`)).toMatchObject([{ unrated: true, wins: 1 }]);
});

test('a player gets a rating by a first ranked match that ends in a draw, but not by an unconfirmed one', async () => {
  const service = await startTestService();
  const { call, player } = signInAs(service, 'NewtAtDawn');
  const rival = signInAs(service, 'LastCallLou').player;
  const ratings = async () => (await call(`GET /api/stats/${player.id}`)).body.player.skillRatings;
  // The order matters: the check at the start of the second round proves that the match with null
  // results gave no rating.
  for (const [id, result] of [
    ['unconfirmed', null],
    ['drawn', 'DRAW'],
  ] as const) {
    expect(await ratings()).toEqual({});
    const { seats, ...match } = playedMatch(id, [player, rival], { gameType: 'LORCANA' });
    service.use(matchBook).add({ ...match, seats: [] });
    service.use(matchBook).settle(
      id,
      Date.now(),
      seats.map((seat) => ({ ...seat, result })),
    );
  }
  // A draw between equal players gains 32 * (0.5 - 0.5) = 0 points. The rating is written all the
  // same, which turns the implied 1200 into a stored one.
  expect(await ratings()).toEqual({ LORCANA: 1200 });
});
