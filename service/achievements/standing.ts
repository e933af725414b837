/*
 * Gathers a player's current figures from accounts, friends, houses, shops, tournaments and
 * reviews into one plain object. The outer function looks up its sources once, and the function it
 * returns reads them anew for each player, so nothing here remembers earlier values. The type is
 * derived from that object and follows it when a figure is added.
 */
import type { PlayerRecord } from '#shared/api/players';
import { accounts } from '../accounts/accounts';
import type { Ground } from '../core/family';
import { houseBook } from '../houses/house-book';
import { pastTournaments } from '../matches/past-tournaments';
import { ratingIn } from '../matches/ratings';
import { reviews } from '../players/reviews';
import { shopBook } from '../shops/shop-book';
import { friends } from '../social/friends';

/** A player's current figures that don't come from matches. */
export type Standing = ReturnType<ReturnType<typeof standingOf>>;

export function standingOf({ use }: Ground) {
  const { of: accountOf } = use(accounts);
  const { friendCount } = use(friends);
  const { of: housesOf } = use(houseBook);
  const { publicEvents } = use(shopBook);
  const { tournamentsOf } = use(pastTournaments);
  const { reviewsOf } = use(reviews);

  // Empty or missing profile texts are dropped, so a bio and a tagline without a location give 2.
  // An event counts once, however many of its registrations belong to the player.
  return (player: PlayerRecord) => ({
    profileTexts: [player.bio, player.location, player.tagline].filter(Boolean).length,
    isVerified: accountOf(player)?.emailVerified ?? false,
    rating: ratingIn(player, 'DICE_THRONE'),
    placements: tournamentsOf(player).map(({ placing }) => placing.placement),
    owned: player.collection,
    friends: friendCount(player),
    houses: housesOf(player).length,
    reviews: reviewsOf(player).length,
    events: publicEvents().filter(({ registrations }) => registrations.some((one) => one.player === player))
      .length,
  });
}
