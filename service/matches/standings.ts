import type { PlayerRecord } from '#shared/api/players';
import { GAME_TYPES, type GameType } from '#shared/games/game-types';
import { mostFirst, sortedBy } from '#shared/lib/sorting';
import type { Ground } from '../core/family';
import { isErased } from '../players/erased-players';
import { matchBook } from './match-book';
import { isRated, ratingIn } from './ratings';
import { type Tally, talliesBy } from './tallies';

export interface Standing extends Tally {
  rank: number;
  player: PlayerRecord;
  skillRating: number;
}

/** Who is how good at what. */
export function standings({ use }: Ground) {
  const { playsIn, figure } = use(matchBook);

  /** Everybody who plays the game where it is rated, best first. */
  function standingsOf(gameType: GameType): readonly Standing[] {
    return figure(`standings of ${gameType}`, () => {
      const rated = playsIn(gameType).filter(({ match }) => isRated(match));
      const rows = [...talliesBy(rated, ({ seat }) => seat.player)]
        .filter(([player]) => !isErased(player))
        .map(([player, tally]) => ({ ...tally, player, skillRating: ratingIn(player, gameType), rank: 0 }));
      return sortedBy(rows, mostFirst('skillRating'), mostFirst('wins')).map((row, index) => ({
        ...row,
        rank: index + 1,
      }));
    });
  }

  const placesIn = (gameType: GameType) =>
    figure(
      `places in ${gameType}`,
      () => new Map(standingsOf(gameType).map(({ player, rank }) => [player, rank])),
    );

  return {
    standingsOf,
    /** By game; games in which the player isn't ranked are left out. */
    ranksOf: (player: PlayerRecord): Record<string, number> =>
      Object.fromEntries(
        GAME_TYPES.flatMap((gameType) => {
          const rank = placesIn(gameType).get(player);
          return rank ? [[gameType, rank]] : [];
        }),
      ),
  };
}
