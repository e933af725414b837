const WIDTH = 100;

interface RatingBucket {
  /** The lowest rating that falls into it. */
  from: number;
  count: number;
}

/** How many ratings fall into each hundred, from the lowest to the highest of them. */
export function ratingBuckets(ratings: readonly number[]): RatingBucket[] {
  const hundreds = ratings.map((rating) => Math.floor(rating / WIDTH) * WIDTH);
  const [lowest, highest] = [Math.min(...hundreds), Math.max(...hundreds)];
  const length = hundreds.length > 0 ? (highest - lowest) / WIDTH + 1 : 0;
  return Array.from({ length }, (_, index) => {
    const from = lowest + index * WIDTH;
    return { from, count: hundreds.filter((hundred) => hundred === from).length };
  });
}
