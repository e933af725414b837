/*
 * Ranks the players of each game by their rated matches. standingsOf tallies the rated plays for
 * each player and sorts the rows; placesIn turns the result into a lookup from player to rank,
 * from which ranksOf collects one player's ranks.
 */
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

/** The players' ranks in each game. */
export function standings({ use }: Ground) {
  const { playsIn, figure } = use(matchBook);

  /** All players with rated matches in the game, best first. */
  function standingsOf(gameType: GameType): readonly Standing[] {
    return figure(`standings of ${gameType}`, () => {
      const rated = playsIn(gameType).filter(({ match }) => isRated(match));
      // Erased players are dropped after the tally, so matches against them still count for their
      // opponents. The rank of 0 holds until the rows are sorted.
      const rows = [...talliesBy(rated, ({ seat }) => seat.player)]
        .filter(([player]) => !isErased(player))
        .map(([player, tally]) => ({ ...tally, player, skillRating: ratingIn(player, gameType), rank: 0 }));
      // Wins decide between equal skill ratings. Players equal in both still get different ranks,
      // as the rank is the position plus 1.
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
    /** Game → the player's rank; games without a rank are left out. */
    ranksOf: (player: PlayerRecord): Record<string, number> =>
      Object.fromEntries(
        GAME_TYPES.flatMap((gameType) => {
          const rank = placesIn(gameType).get(player);
          // Ranks start at 1, so a falsy rank can only mean that the player isn't in the map.
          return rank ? [[gameType, rank]] : [];
        }),
      ),
  };
}
