/*
 * Answers the leaderboard requests: a search by name, a game's main, tournament and in-person
 * boards, and a player's own rank. Rows are totals per player, tallied from plays or taken from
 * the standings, which are sorted first and numbered afterwards. The routes then cut out the part
 * that was asked for and turn it into the shape for the client. Lists tallied here are built
 * inside figure, under a name that holds the game and, for format records, the format.
 */
import type { PlayerRecord } from '#shared/api/players';
import type {
  InPersonLeaderboardRow,
  LeaderboardRow,
  LeaderboardSearchResult,
  OwnRank,
  RankedPage,
  TournamentLeaderboardRow,
} from '#shared/api/rankings';
import { type GameType, isGameType } from '#shared/games/game-types';
import { ratingSurface } from '#shared/games/rating';
import { clamp } from '#shared/lib/numbers';
import { findByName } from '#shared/lib/search';
import { mostFirst, sortedBy } from '#shared/lib/sorting';
import { LEADERBOARD_LIMIT, LEADERBOARD_PAGE_SIZE, TOP_HEROES_SHOWN } from '#shared/stats/leaderboard';
import { pctOf } from '#shared/stats/measures';
import { sessions } from '../accounts/sessions';
import type { Ground } from '../core/family';
import { queryNumber } from '../core/search-query';
import { matchBook } from '../matches/match-book';
import { pickName } from '../matches/picks';
import type { Play } from '../matches/played-match';
import { isRated, ratingIn } from '../matches/ratings';
import { standings } from '../matches/standings';
import { type Tally, talliesBy } from '../matches/tallies';
import { isErased } from '../players/erased-players';
import { players } from '../players/players';
import { hidesBelongings } from '../players/profiles';
import { archetypes } from './archetypes';
import { gameOf } from './game-path';
import { localRatings } from './local-ratings';

const MOST_FOUND = 10;

/** The fewest games that a player needs to be on a format's leaderboard. */
const FEWEST_FORMAT_GAMES = 5;

interface Row extends Tally {
  rank: number;
  player: PlayerRecord;
  skillRating: number;
}

/**
 * Ranks come from the position alone, so rows must be sorted before. Players who are level still
 * get different ranks: two equal rows at the top become 1 and 2.
 */
const ranked = <R extends object>(rows: readonly R[]) =>
  rows.map((row, index) => ({ ...row, rank: index + 1 }));

const asShown = ({ rank, player, gamesPlayed, wins, losses }: Omit<Row, 'skillRating'>) => ({
  rank,
  playerId: player.id,
  displayName: player.displayName,
  avatarUrl: player.avatarUrl,
  isSample: player.isSample ?? false,
  gamesPlayed,
  wins,
  losses,
  winRate: pctOf(wins, gamesPlayed),
});

/** Leaderboards of players. */
export function playerBoards({ http, use }: Ground) {
  const { member } = use(sessions);
  const { existing, present } = use(players);
  const { playsIn, playsOf, figure } = use(matchBook);
  const { standingsOf } = use(standings);
  const { favoriteOf } = use(archetypes);
  const localRatingsIn = use(localRatings);

  /** The totals of each player in these plays, without erased players. */
  const rowsOf = (game: GameType, plays: readonly Play[]) =>
    [...talliesBy(plays, ({ seat }) => seat.player)]
      .filter(([player]) => !isErased(player))
      .map(([player, tally]) => ({
        ...tally,
        player,
        skillRating: ratingIn(player, game),
        winRate: pctOf(tally.wins, tally.gamesPlayed),
      }));

  // The format comes straight from the query. One that no match has gives an empty list, not an
  // error.
  const recordIn = (game: GameType, format: string): readonly Row[] =>
    figure(`records in ${format} of ${game}`, () => {
      const plays = playsIn(game, { isOnline: true }).filter(
        ({ match }) => match.isRanked && match.formatId === format,
      );
      // Players with too few games go before the ranking, so they leave no gaps in it: someone
      // with 4 wins in 4 games is dropped, and someone with 3 wins in 5 can be first.
      const proven = rowsOf(game, plays).filter(({ gamesPlayed }) => gamesPlayed >= FEWEST_FORMAT_GAMES);
      return ranked(sortedBy(proven, mostFirst('winRate'), mostFirst('wins')));
    });

  function topPicks(gameType: GameType, plays: readonly Play[]) {
    const tallies = talliesBy(plays, ({ seat }) => seat.pick);
    // A play without a pick has no slug to name. Returning an empty array drops it and narrows the
    // type of slug in one step.
    const picks = [...tallies].flatMap(([slug, { wins, losses }]) =>
      slug ? [{ slug, name: pickName(gameType, slug), wins, losses }] : [],
    );
    return sortedBy(picks, mostFirst('wins')).slice(0, TOP_HEROES_SHOWN);
  }

  http.get('/api/leaderboard/search', member, (c) => {
    const query = (c.req.query('q') ?? '').trim();
    const asked = c.req.query('gameType');
    const game = isGameType(asked) ? asked : 'DICE_THRONE';
    const local = localRatingsIn(game);
    // An empty search finds nobody; the names aren't searched at all.
    const found = query === '' ? [] : findByName(present(), query, ({ displayName }) => displayName);
    return c.json<LeaderboardSearchResult[]>(
      found.slice(0, MOST_FOUND).map((player) => ({
        id: player.id,
        displayName: player.displayName,
        avatarUrl: player.avatarUrl,
        isSample: player.isSample ?? false,
        skillRating: ratingIn(player, game),
        localRating: local(player),
      })),
    );
  });

  // Upper case only, or this route would also catch fixed paths such as `draft-stats`.
  http.get('/api/leaderboard/:game{[A-Z0-9_]+}', member, (c) => {
    const game = gameOf(c);
    const format = c.req.query('format');
    // Without a format, a game that isn't rated online has an empty board here. With one, recordIn
    // answers whatever the rating surface is.
    const online = ratingSurface(game) === 'ranked' ? standingsOf(game) : [];
    const rows: readonly Row[] = format ? recordIn(game, format) : online;
    // Limits the plays behind a row's top characters to rated ones and, on a format's board, to
    // that format.
    const isOnBoard = ({ match }: Play) => isRated(match) && (!format || match.formatId === format);
    const limit = clamp(queryNumber(c, 'limit') ?? LEADERBOARD_PAGE_SIZE, 1, LEADERBOARD_LIMIT);
    // A negative offset would make slice count from the end of the list. One beyond the end gives
    // no rows, while total still tells how many there are.
    const offset = Math.max(0, queryNumber(c, 'offset') ?? 0);
    return c.json<RankedPage>({
      rows: rows.slice(offset, offset + limit).map(
        (row): LeaderboardRow => ({
          ...asShown(row),
          skillRating: row.skillRating,
          topCharacters: topPicks(game, playsOf(row.player, { gameType: game }).filter(isOnBoard)),
          favoriteDeck: hidesBelongings(row.player, c.var.account.player)
            ? null
            : favoriteOf(row.player, game),
        }),
      ),
      total: rows.length,
    });
  });

  http.get('/api/leaderboard/:game/tournament', member, (c) => {
    const game = gameOf(c);
    const rows = figure(`online tournaments of ${game}`, () => {
      // Matches outside tournaments give undefined here and are dropped along with in-person
      // tournaments.
      const plays = playsIn(game).filter(({ match }) => match.tournament?.isOnline);
      return ranked(sortedBy(rowsOf(game, plays), mostFirst('wins'), mostFirst('winRate')));
    });
    return c.json<TournamentLeaderboardRow[]>(
      rows.slice(0, boardLimit(queryNumber(c, 'limit'))).map((row) => ({
        ...asShown(row),
        draws: row.gamesPlayed - row.wins - row.losses,
      })),
    );
  });

  /** Where a game's main rating is the in-person one, this is the same list as its main leaderboard. */
  const inPersonRows = (game: GameType): readonly Row[] =>
    figure(`in-person board of ${game}`, () => {
      if (ratingSurface(game) === 'throne_room') return standingsOf(game);
      const local = localRatingsIn(game);
      const rows = rowsOf(game, playsIn(game, { isOnline: false }));
      // rowsOf fills in the rating from ratingIn. It has to be replaced before sorting, because it
      // is the first sort key.
      const rated = rows.map((row) => ({ ...row, skillRating: local(row.player) }));
      return ranked(sortedBy(rated, mostFirst('skillRating'), mostFirst('wins')));
    });

  http.get('/api/leaderboard/:game/throne-room', member, (c) => {
    const game = gameOf(c);
    return c.json<InPersonLeaderboardRow[]>(
      inPersonRows(game)
        .slice(0, boardLimit(queryNumber(c, 'limit')))
        .map((row) => {
          // Where the main rating is the online one, in-person plays count whether or not isRated
          // accepts them; elsewhere they must be rated.
          const plays = playsOf(row.player, { gameType: game, isOnline: false }).filter(
            ({ match }) => ratingSurface(game) === 'ranked' || isRated(match),
          );
          // The breakdown splits the same plays in two: of 7 plays with 3 in tournaments,
          // throneRoom gets 3 and playNow gets 4.
          const inTournaments = plays.filter(({ match }) => match.tournament !== null).length;
          return {
            ...asShown(row),
            skillRating: row.skillRating,
            ...(row.player.location && { region: row.player.location }),
            topCharacters: topPicks(game, plays),
            breakdown: {
              throneRoom: { gamesPlayed: inTournaments },
              playNow: { gamesPlayed: plays.length - inTournaments },
            },
          };
        }),
    );
  });

  http.get('/api/leaderboard/:game/players/:id/rank', member, (c) => {
    const player = existing(c.req.param('id'));
    const game = gameOf(c);
    const rows = standingsOf(game);
    // A player who isn't in the standings gets a null rank, zero games and losses, and no winRate
    // at all. The total and the skill rating are still sent.
    const own = rows.find((row) => row.player === player);
    return c.json<OwnRank>({
      rank: own?.rank ?? null,
      total: rows.length,
      skillRating: ratingIn(player, game),
      gamesPlayed: own?.gamesPlayed ?? 0,
      losses: own?.losses ?? 0,
      ...(own && { winRate: pctOf(own.wins, own.gamesPlayed) }),
    });
  });
}

/**
 * Without a limit in the query these boards give up to LEADERBOARD_LIMIT rows, whereas the main
 * board falls back to one page. A limit of 0 or less becomes 1.
 */
const boardLimit = (asked: number | null) => clamp(asked ?? LEADERBOARD_LIMIT, 1, LEADERBOARD_LIMIT);
