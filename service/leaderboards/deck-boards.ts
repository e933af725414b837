/*
 * Answers the requests for statistics of decks and formats. The handlers take the game from the
 * path, refuse games without decks and read the plays from the match book, mostly for the
 * requested window. A play is one seat of one match, so a match between two players supplies two.
 * Plays are then grouped by archetype key, and what identifies a deck is only sent when the
 * archetype is public. Nothing is stored here; the figures are computed from the match book's
 * plays for each request.
 */
import type { Context } from 'hono';
import type {
  DeckArchetypeStats,
  DeckGames,
  DeckMatchups,
  DeckMeta,
  FormatStats,
  RecentDeckTournaments,
} from '#shared/api/deck-meta';
import { formatsFor } from '#shared/formats/formats';
import type { GameType } from '#shared/games/game-types';
import { mostFirst, sortedBy } from '#shared/lib/sorting';
import { hasRankedLeaderboard } from '#shared/stats/leaderboard';
import { pctOf, type StatsWindow } from '#shared/stats/measures';
import { sessions } from '../accounts/sessions';
import type { Ground } from '../core/family';
import { Refusal } from '../core/refusal';
import { matchBook } from '../matches/match-book';
import { pastTournaments } from '../matches/past-tournaments';
import { endOf, type Play } from '../matches/played-match';
import { isRated, ratingIn } from '../matches/ratings';
import { talliesBy, tallyOf } from '../matches/tallies';
import { isErased } from '../players/erased-players';
import { hidesBelongings } from '../players/profiles';
import { archetypeKeyOf, archetypes, playersOf } from './archetypes';
import { gameOf } from './game-path';
import { rivalsOf } from './rivals';
import { windowOf } from './window-query';

/**
 * Counts decided games only; draws are removed before the list is cut.
 */
const TREND_GAMES = 40;
const RECENT_GAMES = 10;
const TOP_PILOTS = 8;
const RECENT_TOURNAMENTS = 5;
/** The fewest games that a player needs to be shown as the best of a format. */
const FEWEST_GAMES = 5;

/**
 * The rate is a share of gamesPlayed, not of wins plus losses. With 3 wins, 1 loss and gamesPlayed
 * at 5, it is 60, not 75.
 */
function resultsOf(plays: readonly Play[]) {
  const { gamesPlayed, wins, losses } = tallyOf(plays);
  return { wins, losses, winRate: pctOf(wins, gamesPlayed) };
}

/** Statistics of decks and formats in the card games. */
export function deckBoards({ http, use }: Ground) {
  const { playsIn } = use(matchBook);
  const { senderOf } = use(sessions);
  const { publicIn, isPublicKey } = use(archetypes);
  const { tournamentsIn } = use(pastTournaments);

  // Unknown games are refused by gameOf before the second check, so a handler that gets a value
  // back has a known game with decks.
  function cardGameOf(c: Context): GameType {
    const game = gameOf(c);
    if (!hasRankedLeaderboard(game)) throw new Refusal(404, 'This game has no decks to compare.');
    return game;
  }

  /** The plays of the previous window of the same length; null for all time, which has none. */
  const before = (game: GameType, window: StatsWindow) =>
    window === 'all' ? null : playsIn(game, { window, isPrevious: true });

  http.get('/api/leaderboard/:game/decks', (c) => {
    const game = cardGameOf(c);
    const format = c.req.query('format');
    // Without a format in the query the plays pass unchanged. A format that no match carries leads
    // to an empty list of decks, not to a refusal.
    const inFormat = (plays: readonly Play[]) =>
      format ? plays.filter(({ match }) => match.formatId === format) : plays;
    const plays = inFormat(playsIn(game, { window: windowOf(c) }));
    const earlier = before(game, windowOf(c));
    // Used as a filter, the key drops seats without a usable deck name. What remains is the base
    // for the shares, so unnamed decks don't push the share of the named ones down.
    const tracked = plays.filter(archetypeKeyOf);
    const earlierTracked = earlier && inFormat(earlier).filter(archetypeKeyOf);
    // Here publicIn counts the players within the chosen window and format. A deck with three
    // players overall but only two this week is missing from the week's list, though its own page
    // opens. The totals need the unfiltered plays, as tracked ones alone would leave no deckless
    // games to count.
    return c.json<DeckMeta>({
      decks: publicIn(tracked).map(({ key, name, identity, plays: own, players }) => {
        // Undefined only for all time, which gives null for both previous values. An archetype
        // that nobody played in the previous window has an empty list instead, and so reports 0
        // players.
        const earlierOwn = earlierTracked?.filter((play) => archetypeKeyOf(play) === key);
        return {
          key,
          name,
          identity: [...identity],
          ...resultsOf(own),
          share: pctOf(own.length, tracked.length),
          games: own.length,
          players,
          prevShare: earlierOwn ? pctOf(earlierOwn.length, earlierTracked?.length) : null,
          prevPlayers: earlierOwn ? playersOf(earlierOwn) : null,
        };
      }),
      totals: gameTotals(plays),
    });
  });

  // Cuts the list in the order in which tournamentsIn returns it, without sorting again.
  http.get('/api/leaderboard/:game/recent-tournaments', (c) =>
    c.json<RecentDeckTournaments>({
      tournaments: tournamentsIn(cardGameOf(c))
        .slice(0, RECENT_TOURNAMENTS)
        .map(({ id, name, endedAt, playersCount }) => ({
          id,
          name,
          endedAt: new Date(endedAt).toISOString(),
          participants: playersCount,
        })),
    }),
  );

  http.get('/api/leaderboard/:game/formats', (c) => {
    const game = cardGameOf(c);
    const plays = playsIn(game, { window: windowOf(c) });
    const earlier = before(game, windowOf(c));
    return c.json<FormatStats>({
      formats: formatsFor(game).map(({ id, name, constructed = false }) => {
        // The same test is applied to both windows, so the two player counts of a format can be
        // compared.
        const isIn = ({ match }: Play) => match.formatId === id;
        const own = plays.filter(isIn);
        // decksTracked counts private archetypes too, since a mere number doesn't tell whose they
        // are. The null key of unnamed decks is filtered out first, or it would count as one more
        // deck.
        return {
          id,
          name,
          players: playersOf(own),
          prevPlayers: earlier && playersOf(earlier.filter(isIn)),
          constructed,
          decksTracked: new Set(own.map(archetypeKeyOf).filter(Boolean)).size,
          topPlayer: topPlayerOf(game, own),
        };
      }),
    });
  });

  /**
   * The plays with the deck in the path. Refuses decks that aren't public, as their statistics would reveal a single
   * player's deck.
   */
  function archetypeOf(c: Context) {
    const game = cardGameOf(c);
    const key = c.req.param('key') ?? '';
    // Publicity is judged over all time, not over the window. The plays returned for a short
    // window can therefore be few or none, and the handlers have to cope with an empty list.
    if (!isPublicKey(game, key)) throw new Refusal(404, 'This deck is not public yet.');
    const all = playsIn(game, { window: windowOf(c) });
    return { game, all, plays: all.filter((play) => archetypeKeyOf(play) === key), key };
  }

  http.get('/api/leaderboard/:game/decks/:key', (c) => {
    const { game, all, plays, key } = archetypeOf(c);
    // When the window holds no play of the deck, its name and identity come from any play of all
    // time, so the page still has a proper title.
    const deck = (plays[0] ?? playsIn(game).find((play) => archetypeKeyOf(play) === key))?.seat.deck;
    // Players who hide their belongings from the sender are left out of the pilots only. Their
    // games still count in the archetype's totals, formats and trend, which name nobody.
    const known = plays.filter(({ seat }) => !hidesBelongings(seat.player, senderOf(c)?.player));
    const pilots = [...talliesBy(known, ({ seat }) => seat.player)].map(([player, tally]) => ({
      playerId: player.id,
      displayName: player.displayName,
      avatarUrl: player.avatarUrl,
      wins: tally.wins,
      losses: tally.losses,
      winRate: pctOf(tally.wins, tally.gamesPlayed),
    }));
    // The filter and the cut make a new array, which matters because reverse() below works in
    // place and would otherwise turn round the match book's own list. Reversing puts the front of
    // the list at the end of the trend.
    const decided = plays.filter(({ seat }) => seat.result !== 'DRAW').slice(0, TREND_GAMES);
    return c.json<DeckArchetypeStats>({
      archetype: {
        name: deck?.name ?? key,
        identity: [...(deck?.identity ?? [])],
        games: plays.length,
        winRate: resultsOf(plays).winRate,
        share: pctOf(plays.length, all.filter(archetypeKeyOf).length),
        players: playersOf(plays),
      },
      pilots: sortedBy(pilots, mostFirst('wins'), mostFirst('winRate')).slice(0, TOP_PILOTS),
      formats: formatsFor(game).flatMap(({ id, name }) => {
        const own = plays.filter(({ match }) => match.formatId === id);
        return own.length > 0 ? [{ id, name, ...resultsOf(own) }] : [];
      }),
      trend: decided.reverse().map(({ seat }) => (seat.result === 'WIN' ? 1 : 0)),
    });
  });

  http.get('/api/leaderboard/:game/decks/:key/matchups', (c) => {
    const { game, plays, key } = archetypeOf(c);
    // archetypeKeyOf reads the seat of a play, so each rival's seat is put in place of the
    // player's own to get the rival's deck.
    const rivalKeys = (play: Play) => rivalsOf(play).map((seat) => archetypeKeyOf({ ...play, seat }));
    // Rivals are public by their all-time plays, even when the match-ups cover a short window.
    // Games against the same deck are left out.
    const rivals = publicIn(playsIn(game)).filter((rival) => rival.key !== key);
    const rows = rivals.flatMap(({ key: other, name, identity }) => {
      // In a team match against two different public decks the play counts in both rows, so the
      // games of all rows can add up to more than the plays. Two opponents with the same deck
      // count once.
      const against = plays.filter((play) => rivalKeys(play).includes(other));
      return against.length > 0
        ? [{ key: other, name, identity: [...identity], ...resultsOf(against), games: against.length }]
        : [];
    });
    // The number of games only decides the order and is removed from the rows before they are
    // sent.
    return c.json<DeckMatchups>(sortedBy(rows, mostFirst('games')).map(({ games, ...row }) => row));
  });

  http.get('/api/leaderboard/:game/decks/:key/games', (c) => {
    const { game, plays } = archetypeOf(c);
    return c.json<DeckGames>({
      games: plays.slice(0, RECENT_GAMES).flatMap((play) => {
        // The list was cut before this step, so a play without a rival shortens the answer instead
        // of being replaced by an older or newer one.
        const { match, seat } = play;
        const [rival] = rivalsOf(play);
        if (!rival) return [];
        const rivalKey = archetypeKeyOf({ match, seat: rival });
        // Both conditions are needed: a public archetype must not reveal that this particular
        // rival plays it if they hide their belongings. The result of the game and the rival's
        // display name are sent in either case.
        const isPublic =
          rivalKey !== null &&
          isPublicKey(game, rivalKey) &&
          !hidesBelongings(rival.player, senderOf(c)?.player);
        // The player's id is part of the game id because a match in which both sides play this
        // deck appears twice, once for each seat.
        return [
          {
            gameId: `${match.id} ${seat.player.id}`,
            endedAt: endOf(match),
            result: seat.result ?? '',
            opponent: {
              displayName: rival.player.displayName,
              archetypeKey: isPublic ? rivalKey : null,
              archetypeName: isPublic ? (rival.deck?.name ?? null) : null,
            },
          },
        ];
      }),
    });
  });
}

/** A game counts as tracked when at least one of its players has named their deck. */
function gameTotals(plays: readonly Play[]): DeckMeta['totals'] {
  // The sets compare match objects by identity, which merges the seats of a match. With three
  // matches, one with both decks named, one with a single name and one with none, the result is 2
  // tracked and 1 deckless.
  const games = new Set(plays.map(({ match }) => match));
  const tracked = new Set(plays.filter(archetypeKeyOf).map(({ match }) => match));
  return { trackedGames: tracked.size, decklessGames: games.size - tracked.size };
}

/** The best player of a format. Counts only rated matches, like the format's own leaderboard. */
function topPlayerOf(game: GameType, plays: readonly Play[]): FormatStats['formats'][number]['topPlayer'] {
  const rated = plays.filter(({ match }) => isRated(match));
  // The record covers only the given plays of this format, but the order follows the player's
  // rating in the whole game. Someone with four rated matches here is skipped, however high that
  // rating is.
  const rows = [...talliesBy(rated, ({ seat }) => seat.player)]
    .filter(([player, { gamesPlayed }]) => gamesPlayed >= FEWEST_GAMES && !isErased(player))
    .map(([player, { wins, losses }]) => ({ player, wins, losses, rating: ratingIn(player, game) }));
  const [best] = sortedBy(rows, mostFirst('rating'));
  if (!best) return null;
  const { player, wins, losses } = best;
  const { id, displayName, avatarUrl } = player;
  return { playerId: id, displayName, avatarUrl, record: { wins, losses } };
}
