import type { PlayerRecord } from '#shared/api/players';

/** How well a player plays: their highest rating in any game. */
export function ratingOf({ skillRatings, eloRating }: PlayerRecord): number {
  const ratings = Object.values(skillRatings).filter((rating) => rating !== null);
  return ratings.length > 0 ? Math.max(...ratings) : eloRating;
}
