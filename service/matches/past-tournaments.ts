import type { PlayerRecord } from '#shared/api/players';
import { GAME_TYPES, type GameType } from '#shared/games/game-types';
import { groupBy } from '#shared/lib/lists';
import { mostFirst, sortedBy } from '#shared/lib/sorting';
import type { Ground } from '../core/family';
import { matchBook } from './match-book';
import type { PastTournament, Play } from './played-match';
import { ratingIn } from './ratings';
import { type Tally, tallyOf } from './tallies';

export interface Placing extends Tally {
  /** 1 for the winner. */
  placement: number;
  player: PlayerRecord;
  pick: string | null;
}

export interface FinishedTournament extends PastTournament {
  gameType: GameType;
  endedAt: number;
  /** The winner first. */
  placings: readonly Placing[];
}

function finishedTournament(tournament: PastTournament, plays: readonly Play[]): FinishedTournament[] {
  const [last] = plays;
  if (!last) return [];
  const { gameType, startedAt, endedAt } = last.match;
  const rows = [...groupBy(plays, ({ seat }) => seat.player)].map(([player, own]) => ({
    ...tallyOf(own),
    player,
    pick: own[0]?.seat.pick ?? null,
    rating: ratingIn(player, gameType),
  }));
  const placings = sortedBy(rows, mostFirst('wins'), mostFirst('rating')).map(
    ({ rating, ...row }, index) => ({
      ...row,
      placement: index + 1,
    }),
  );
  return [{ ...tournament, gameType, endedAt: endedAt ?? startedAt, placings }];
}

/** The tournaments that are over, as their matches tell of them. */
export function pastTournaments({ use }: Ground) {
  const { playsIn, figure } = use(matchBook);

  /** Newest first. */
  const tournamentsIn = (gameType: GameType): readonly FinishedTournament[] =>
    figure(`tournaments of ${gameType}`, () => {
      const inTournaments = playsIn(gameType).filter(({ match }) => match.tournament);
      const byTournament = groupBy(inTournaments, ({ match }) => match.tournament);
      return [...byTournament].flatMap(([tournament, plays]) =>
        tournament ? finishedTournament(tournament, plays) : [],
      );
    });

  const byPlayer = () =>
    figure('tournaments by player', () => {
      const all = GAME_TYPES.flatMap(tournamentsIn);
      const parts = sortedBy(all, mostFirst('endedAt')).flatMap((tournament) =>
        tournament.placings.map((placing) => ({ tournament, placing })),
      );
      return groupBy(parts, ({ placing }) => placing.player);
    });

  return {
    tournamentsIn,
    /** Newest first. */
    tournamentsOf: (player: PlayerRecord) => byPlayer().get(player) ?? [],
  };
}
