/*
 * Tests the leaderboard routes through requests to a running test service. Each test calls visit
 * for a service of its own, adds matches straight to the match book and reads the effect from the
 * next answer. The service already holds sample matches, which is why several tests compare with a
 * value read beforehand instead of expecting fixed totals.
 */
import { expect, test } from 'vitest';
import type { DeckMetaRow, FormatStatsRow } from '#shared/api/deck-meta';
import type { HeroMatchupRow, HeroStats } from '#shared/api/leaderboard';
import type { InPersonLeaderboardRow, LeaderboardRow } from '#shared/api/rankings';
import { DAY_MS } from '#shared/lib/dates';
import { matchBook } from '../matches/match-book';
import type { PlayedDeck, PlayedMatch } from '../matches/played-match';
import { playedMatch } from '../matches/testing/played-matches';
import { players } from '../players/players';
import { signInAs, startTestService } from '../testing/visitors';

/**
 * Starts a new service for each call, so matches added by one test can't change the ranks or
 * counts of another. The returned book and cast are the service's own, and changes to them show in
 * its answers.
 */
async function visit() {
  const service = await startTestService();
  const { player, call } = signInAs(service, 'NewtAtDawn');
  const ask = (path: string) => call(`GET /api/leaderboard/${path}`);
  return { player, ask, book: service.use(matchBook), cast: service.use(players).cast };
}

/**
 * Gives every seat the same deck, so a match of two players adds two plays of one archetype, a win
 * and a loss.
 */
const withDeck = (match: PlayedMatch, deck: PlayedDeck): PlayedMatch => ({
  ...match,
  seats: match.seats.map((seat) => ({ ...seat, pick: null, deck })),
});

test("a player is on the leaderboard after one match, and on a format's after five", async () => {
  const { player, ask, book, cast } = await visit();
  const rank = async () => (await ask(`MTG/players/${player.id}/rank?sort=rating`)).body;
  const inFormat = async () => (await ask('MTG?paged=1&limit=100&offset=0&format=pauper')).body.rows;
  expect(await rank()).toMatchObject({ rank: null, gamesPlayed: 0 });
  for (let game = 1; game <= 5; game += 1) {
    // Checked before each match is added, so it covers zero to four matches. The fifth one is
    // checked after the loop.
    expect(await inFormat()).not.toContainEqual(expect.objectContaining({ playerId: player.id }));
    book.add(
      playedMatch(`m${game}`, [player, cast.marlo], {
        gameType: 'MTG',
        formatId: 'pauper',
        surface: 'online',
      }),
    );
    const own = await rank();
    expect(own).toMatchObject({ rank: expect.any(Number), gamesPlayed: game, winRate: 100 });
    // Ranks start at 1 and offsets at 0: the player with rank 7 is the only row at offset 6. This
    // proves that the rank request and the paged list agree on the order.
    const offset = own.rank - 1;
    const { body } = await ask(`MTG?paged=1&limit=1&offset=${offset}`);
    expect(body.rows[0]).toMatchObject({ playerId: player.id, rank: own.rank });
    expect(body.total).toBe(own.total);
  }
  const proven: LeaderboardRow[] = await inFormat();
  expect(proven).toContainEqual(expect.objectContaining({ playerId: player.id, wins: 5, winRate: 100 }));
  // Part of the name in lower case is enough to find NewtAtDawn.
  expect((await ask('search?q=newtat&gameType=MTG')).body).toMatchObject([{ id: player.id }]);
});

test('a deck becomes public once three players have played it, however they spell its name', async () => {
  const { player, ask, book, cast } = await visit();
  const newMatch = (id: string, name: string, ...seated: Parameters<typeof playedMatch>[1]) =>
    withDeck(playedMatch(id, seated, { gameType: 'LORCANA' }), { name, identity: ['Amber'] });
  // Looks for the normalized key, which both spellings below have to share.
  const found = async () =>
    (await ask('LORCANA/decks?window=7d')).body.decks.find(({ key }: DeckMetaRow) => key === 'kettle song');
  book.add(newMatch('m1', 'Kettle Song', player, cast.marlo));
  // Two players have used the deck so far, one fewer than needed. Its own page has to be refused
  // as well, not just its row in the list.
  expect(await found()).toBeUndefined();
  expect((await ask('LORCANA/decks/kettle%20song?window=all')).status).toBe(404);
  // Hollis is the third player. The first seat wins, so the signed-in player has won the first
  // match and lost this one. Two matches with the deck on both sides make 4 games, 2 wins and 2
  // losses.
  book.add(newMatch('m2', 'KETTLE-SONG', cast.hollis, player));
  expect(await found()).toMatchObject({ players: 3, games: 4, wins: 2, losses: 2, prevShare: 0 });
  const { body } = await ask('LORCANA/decks/kettle%20song?window=all');
  expect(body).toMatchObject({ archetype: { games: 4, players: 3 }, trend: expect.any(Array) });
  expect((await ask('RIFTBOUND/decks?window=all')).status).toBe(404);
});

test("the leaderboard doesn't reveal decks that only one player plays or that a player keeps private", async () => {
  const { player, ask, book, cast } = await visit();
  const seated = [player, cast.marlo] as const;
  const deck = { name: 'Kettle Song', identity: ['Amber'] };
  // Only two players use this deck, which keeps it private as an archetype.
  book.add(withDeck(playedMatch('m1', seated, { gameType: 'LORCANA', surface: 'online' }), deck));
  const favoriteOf = async ({ id }: typeof player) =>
    (await ask('LORCANA?paged=1&limit=100')).body.rows.find(({ playerId }: LeaderboardRow) => playerId === id)
      .favoriteDeck;
  cast.marlo.shareDecksCollection = true;
  // With sharing on, the colours are shown but the name isn't; toEqual would fail if a key or a
  // name were sent along.
  expect(await favoriteOf(cast.marlo)).toEqual({ identity: ['Amber'] });
  cast.marlo.shareDecksCollection = false;
  // With sharing off, not even the colours remain.
  expect(await favoriteOf(cast.marlo)).toBeNull();
});

test('the in-person leaderboard splits all counted games into tournament and casual ones', async () => {
  const { ask } = await visit();
  const rows: InPersonLeaderboardRow[] = (await ask('SKULK_HOLLOW/throne-room')).body;
  // Without this, an empty list would pass, as the loop would check nothing.
  expect(rows.length).toBeGreaterThan(5);
  for (const { breakdown, gamesPlayed } of rows) {
    expect(breakdown.throneRoom.gamesPlayed + breakdown.playNow.gamesPlayed).toBe(gamesPlayed);
  }
});

test('a window is compared with the previous one, and the pick rate counts only drafts in which the hero was available', async () => {
  const { player, ask, book, cast } = await visit();
  const hero = async (path: string): Promise<HeroStats | undefined> =>
    (await ask(path)).body.characters.find(({ characterSlug }: HeroStats) => characterSlug === 'monk');
  const before = await hero('DICE_THRONE/characters?window=7d');
  // Ten days ago lies outside the last 7 days but inside the 7 before them, so only the previous
  // values may change.
  const startedAt = Date.now() - 10 * DAY_MS;
  book.add(playedMatch('m1', [player, cast.marlo], { startedAt }));
  const after = await hero('DICE_THRONE/characters?window=7d');
  // Both seats play the monk by default, so one match adds two picks and one win. The spread
  // proves that every other value stayed the same.
  expect(after).toEqual({
    ...before,
    prevPicks: Number(before?.prevPicks) + 2,
    prevWins: Number(before?.prevWins) + 1,
  });
  // The default of 0 makes a missing hero fail the expectation below.
  const { pickRate = 0 } = (await hero('DICE_THRONE/characters')) ?? {};
  expect(pickRate).toBeGreaterThan(15);
});

test("in a team match a hero's match-ups include both opponents, but not the ally", async () => {
  const { player, ask, book, cast } = await visit();
  const rivals = ['ninja', 'treant'];
  const metBy = async () =>
    Object.fromEntries(
      (await ask('DICE_THRONE/characters/hero-monk/matchups?window=all')).body.map((row: HeroMatchupRow) => [
        row.opponentSlug,
        row.games,
      ]),
    );
  const before = await metBy();
  const match = playedMatch('m1', [player, cast.juniper, cast.marlo, cast.hollis]);
  const seats = match.seats.map((seat, index) => {
    // The index minus 2 is negative for the first two seats and finds no rival, so they form team
    // a and keep the monk. Seats 2 and 3 become ninja and treant in team b.
    const rival = rivals[index - 2];
    return rival ? { ...seat, team: 'b', pick: rival } : { ...seat, team: 'a', result: 'WIN' as const };
  });
  book.add({ ...match, seats });
  // Two monks each met both rivals, which adds 2 to each row. Had the ally counted as an opponent,
  // the monk's own row would have changed too.
  expect(await metBy()).toEqual({ ...before, ninja: before.ninja + 2, treant: before.treant + 2 });
});

test('favourite heroes and the best player of a format count only matches that the leaderboard counts', async () => {
  const { player, ask, book, cast } = await visit();
  const heroes = async () => {
    const { rows } = (await ask('DICE_THRONE?paged=1&limit=100')).body;
    return rows.find(({ playerId }: LeaderboardRow) => playerId === player.id)?.topCharacters;
  };
  const topPlayer = async () =>
    (await ask('MTG/formats')).body.formats.find(({ id }: FormatStatsRow) => id === 'pauper').topPlayer
      ?.playerId;
  // A rating this high would put the player on top of the format if unranked matches counted.
  player.skillRatings = { MTG: 3000 };
  book.add(playedMatch('ranked', [player, cast.marlo]));
  // Five matches are enough for the best player of a format, so being unranked is the only thing
  // that can keep the player out.
  for (let game = 1; game <= 5; game += 1) {
    const unranked = { isRanked: false, formatId: 'pauper' };
    book.add(playedMatch(`hero ${game}`, [player, cast.marlo], unranked));
    book.add(playedMatch(`deck ${game}`, [player, cast.marlo], { ...unranked, gameType: 'MTG' }));
  }
  // Of six matches with the monk only the ranked one counts, so there is 1 win, not 6.
  expect(await heroes()).toMatchObject([{ slug: 'monk', wins: 1 }]);
  expect(await topPlayer()).not.toBe(player.id);
});

test('guests without an account count as participants of a tournament', async () => {
  const { player, ask, book, cast } = await visit();
  const tournament = {
    id: 't',
    name: 'Tea',
    isOnline: false,
    isUnrated: false,
    // Only one place is filled and the match has two players, so the 8 in the answer can come from
    // nowhere but playersCount.
    outcome: () => ({ places: new Map([[player, 1]]), playersCount: 8 }),
  };
  // Starting now makes this the latest tournament, which the test expects at the front of the
  // list.
  book.add(playedMatch('m1', [player, cast.marlo], { gameType: 'MTG', startedAt: Date.now(), tournament }));
  expect((await ask('MTG/recent-tournaments')).body.tournaments[0]).toMatchObject({ participants: 8 });
});
