/*
 * Replays a game's in-person matches to rate its players by those alone. Calling the result with a
 * game gives a lookup by player, backed by a map that is built inside figure; a player who isn't
 * in the map has FIRST_RATING. Games of the throne_room surface skip the replay, since ratingIn
 * already gives that rating.
 */
import type { PlayerRecord } from '#shared/api/players';
import type { GameType } from '#shared/games/game-types';
import { ratingSurface } from '#shared/games/rating';
import type { Ground } from '../core/family';
import { matchBook } from '../matches/match-book';
import { FIRST_RATING, gainFrom, ratingIn } from '../matches/ratings';

/**
 * Ratings from in-person games. Where a game is also rated online, they are computed separately from its main rating.
 */
export function localRatings({ use }: Ground) {
  const { playsIn, figure } = use(matchBook);

  return (game: GameType) => {
    if (ratingSurface(game) === 'throne_room') return (player: PlayerRecord) => ratingIn(player, game);
    const ratings = figure(`local ratings in ${game}`, () => {
      const found = new Map<PlayerRecord, number>();
      const ratingOf = (player: PlayerRecord) => found.get(player) ?? FIRST_RATING;
      const matches = new Set(playsIn(game, { isOnline: false }).map(({ match }) => match));
      for (const match of [...matches].reverse()) {
        // Gains for the whole table are worked out before one is stored. Otherwise later seats
        // would be judged by ratings that this match has already changed.
        const gains = match.seats.map((seat) => [seat.player, gainFrom(match, seat, ratingOf)] as const);
        for (const [player, gain] of gains) found.set(player, ratingOf(player) + gain);
      }
      return found;
    });
    return (player: PlayerRecord) => ratings.get(player) ?? FIRST_RATING;
  };
}
