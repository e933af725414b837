import { isWholeBetween } from '#shared/lib/numbers';
import { date, id, map, number, optional, type Read, record, text, where } from '#shared/lib/reading';

export const REVIEW_RATING_MAX = 5;
export const REVIEW_COMMENT_MAX = 200;

/** What players rate after a match. */
export const REVIEW_CATEGORIES = ['Sportsmanship', 'Attitude', 'Knowledge', 'Reliability'] as const;

const rating = where(number, (value) => isWholeBetween(value, 1, REVIEW_RATING_MAX));

/** POST `/api/reviews` */
export const PlayerReview = record({
  reviewedId: id,
  /** Missing if the match has no stored record. */
  gameId: optional(text),
  sportsmanship: rating,
  attitude: rating,
  knowledge: rating,
  reliability: rating,
  comment: optional(text),
});
export type PlayerReview = Read<typeof PlayerReview>;

/** GET `/api/reviews/player/<id>`. Scores range up to `REVIEW_RATING_MAX`. */
export const PlayerReviewSummary = record({
  /** Category → average. */
  averages: map(number),
  overall: number,
  totalReviews: number,
});
export type PlayerReviewSummary = Read<typeof PlayerReviewSummary>;

/** GET `/api/reviews/player/<id>/recent`, newest first. */
export const RecentReview = record({
  id,
  reviewerName: text,
  comment: optional(text),
  /** ISO time. */
  createdAt: date,
  sportsmanship: number,
  attitude: number,
  knowledge: number,
  reliability: number,
});
export type RecentReview = Read<typeof RecentReview>;
