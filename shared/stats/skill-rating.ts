/**
 * Takes the maximum of the ratings that aren't null. Without one, `Math.max` would give -Infinity,
 * so `eloRating` is returned as is.
 */
interface Ratings<Overall> {
  skillRatings: Readonly<Record<string, number | null>>;
  eloRating: Overall;
}

/** The player's highest rating in any game. */
export function ratingOf<Overall>({ skillRatings, eloRating }: Ratings<Overall>): number | Overall {
  const ratings = Object.values(skillRatings).filter((rating) => rating !== null);
  return ratings.length > 0 ? Math.max(...ratings) : eloRating;
}
