const WIDTH = 100;

interface RatingBucket {
  /** The lowest rating in this bucket. */
  from: number;
  count: number;
}

/** Counts the ratings in steps of 100, from the lowest to the highest one. */
export function ratingBuckets(ratings: readonly number[]): RatingBucket[] {
  const hundreds = ratings.map((rating) => Math.floor(rating / WIDTH) * WIDTH);
  const [lowest, highest] = [Math.min(...hundreds), Math.max(...hundreds)];
  const length = hundreds.length > 0 ? (highest - lowest) / WIDTH + 1 : 0;
  return Array.from({ length }, (_, index) => {
    const from = lowest + index * WIDTH;
    return { from, count: hundreds.filter((hundred) => hundred === from).length };
  });
}
