/*
 * Rebuilds finished tournaments from the plays in the match book and keeps no records of its own.
 * Plays are grouped by tournament id for each game, and `finishedTournament` turns a group into a
 * ranking, or into nothing while the tournament is running. Only the grouping is cached; the
 * outcome is asked for on each request, so a tournament can finish without a change in the match
 * book.
 */
import type { PlayerRecord } from '#shared/api/players';
import { GAME_TYPES, type GameType } from '#shared/games/game-types';
import { groupBy } from '#shared/lib/lists';
import { mostFirst, sortedBy } from '#shared/lib/sorting';
import type { Ground } from '../core/family';
import { matchBook } from './match-book';
import type { PastTournament, Play, TournamentOutcome } from './played-match';
import { ratingIn } from './ratings';
import { type Tally, tallyOf } from './tallies';

interface Placing extends Tally {
  /** 1 for the winner. */
  placement: number;
  player: PlayerRecord;
  /**
   * Null when none of the player's matches has a pick, as in card games.
   */
  pick: string | null;
}

interface FinishedTournament extends PastTournament {
  gameType: GameType;
  endedAt: number;
  /**
   * Can be larger than the number of placings, since guests take a place without having an entry.
   */
  playersCount: number;
  /** The winner first. */
  placings: readonly Placing[];
}

/** Ranks the players by their wins, for tournaments that don't report an outcome. */
function outcomeByWins(plays: readonly Play[]): TournamentOutcome {
  // Uses the rating of today, not the one at the time of the tournament, so the order of players
  // with equal wins can change later.
  const rows = [...groupBy(plays, ({ seat }) => seat.player)].map(([player, own]) => ({
    player,
    wins: tallyOf(own).wins,
    rating: own[0] ? ratingIn(player, own[0].match.gameType) : 0,
  }));
  const best = sortedBy(rows, mostFirst('wins'), mostFirst('rating'));
  // Places are never shared: two players with 3 wins and ratings of 1250 and 1200 get 1 and 2.
  return { places: new Map(best.map(({ player }, index) => [player, index + 1])), playersCount: rows.length };
}

/**
 * Expects the plays of a single tournament, newest first. Returns a list of one or none, so that
 * callers can drop unfinished tournaments with `flatMap`.
 */
function finishedTournament(plays: readonly Play[]): FinishedTournament[] {
  const [last] = plays;
  const tournament = last?.match.tournament;
  if (!tournament) return [];
  const outcome = tournament.outcome ? tournament.outcome() : outcomeByWins(plays);
  // Null means that the tournament is still running. One without an `outcome` function never stops
  // here and counts as finished from its first result.
  if (!outcome) return [];
  const { gameType, startedAt, endedAt } = last.match;
  // The order of the spreads matters: `records` must come after the tally to replace its wins and
  // losses. With two wins at the table and a bye, the tally says 2 and the record 3.
  const placings = [...groupBy(plays, ({ seat }) => seat.player)].map(([player, own]) => ({
    ...tallyOf(own),
    ...outcome.records?.get(player),
    player,
    // A win by default has no hero.
    pick: own.find(({ seat }) => seat.pick)?.seat.pick ?? null,
    placement: outcome.places.get(player) ?? outcome.playersCount,
  }));
  return [
    {
      ...tournament,
      gameType,
      endedAt: endedAt ?? startedAt,
      playersCount: outcome.playersCount,
      placings: placings.sort((a, b) => a.placement - b.placement),
    },
  ];
}

/** Finished tournaments, put together from the records of their matches. */
export function pastTournaments({ use }: Ground) {
  const { playsIn, playsOf, figure } = use(matchBook);

  /** Tournament id → its plays, newest tournament first, including unfinished ones. */
  const playsByTournament = (gameType: GameType) =>
    figure(`tournaments of ${gameType}`, () =>
      groupBy(
        playsIn(gameType, { withUnrated: true }).filter(({ match }) => match.tournament),
        ({ match }) => match.tournament?.id,
      ),
    );

  return {
    /** Newest first. */
    tournamentsIn: (gameType: GameType): readonly FinishedTournament[] =>
      [...playsByTournament(gameType).values()].flatMap(finishedTournament),
    /** Newest first. */
    tournamentsOf(player: PlayerRecord) {
      // May contain undefined from matches outside tournaments, which does no harm because the
      // groups below have none of those.
      const own = new Set(playsOf(player, { withUnrated: true }).map(({ match }) => match.tournament?.id));
      // Passes on the plays of everybody in the tournament, not just the player's own, since the
      // placement depends on all of them.
      const all = GAME_TYPES.flatMap((gameType) =>
        [...playsByTournament(gameType)].flatMap(([id, plays]) =>
          own.has(id) ? finishedTournament(plays) : [],
        ),
      );
      // The list so far is ordered by game, so it has to be sorted again by time.
      return sortedBy(all, mostFirst('endedAt')).flatMap((tournament) => {
        const placing = tournament.placings.find((one) => one.player === player);
        return placing ? [{ tournament, placing }] : [];
      });
    },
  };
}
