import { date, flag, givenList, givenNumber, id, orNull, type Read, record, text } from '#shared/lib/reading';

/** Automatic mutes that an administrator has to approve or dismiss: `/api/admin/mute-reviews` */

export const MUTE_REVIEW_STATUSES = ['PENDING', 'APPROVED', 'DISMISSED'] as const;
export type MuteReviewStatus = (typeof MUTE_REVIEW_STATUSES)[number];

export const MuteReview = record({
  id,
  playerId: text,
  displayName: text,
  deleted: flag,
  /** The step of the escalation ladder: repeated mutes last longer. */
  step: text,
  status: text,
  /** Null for a permanent mute. */
  proposedDurationMinutes: orNull(givenNumber),
  createdAt: date,
  decidedAt: orNull(date),
});
export type MuteReview = Read<typeof MuteReview>;

export const MuteReviewsAnswer = record({ reviews: givenList(MuteReview) });
export type MuteReviewsAnswer = Read<typeof MuteReviewsAnswer>;
