import { isWholeBetween } from '#shared/lib/numbers';
import { id, number, optional, type Read, record, text, where } from '#shared/lib/reading';

export const REVIEW_RATING_MAX = 5;
export const REVIEW_COMMENT_MAX = 200;

/** What players rate each other by after a match. */
export const REVIEW_CATEGORIES = ['Sportsmanship', 'Attitude', 'Knowledge', 'Reliability'] as const;

const rating = where(number, (value) => isWholeBetween(value, 1, REVIEW_RATING_MAX));

/** POST `/api/reviews` */
export const PlayerReview = record({
  reviewedId: id,
  gameId: text,
  sportsmanship: rating,
  attitude: rating,
  knowledge: rating,
  reliability: rating,
  comment: optional(text),
});
export type PlayerReview = Read<typeof PlayerReview>;
