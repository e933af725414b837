/*
 * Keeps a queue of proposed mutes and lets moderators approve or dismiss each one once. Both
 * decisions first fetch the review through the same check and then change the stored object in
 * place, so the list shows the outcome at once. Only approval passes a mute on to the bans. The
 * queue is an array created with this family and starts with two proposals.
 */
import { randomUUID } from 'node:crypto';
import type { MuteReview, MuteReviewStatus, MuteReviewsAnswer } from '#shared/api/admin-mute-reviews';
import type { PlayerRecord } from '#shared/api/players';
import { HOUR_MS, MINUTE_MS } from '#shared/lib/dates';
import { bans } from '../accounts/bans';
import { clock } from '../core/clock';
import type { Ground } from '../core/family';
import { Refusal } from '../core/refusal';
import { players } from '../players/players';
import { staffCalls } from './staff-calls';

/**
 * Holds the player and real dates; they are turned into an id, a name and ISO strings only when
 * the list is answered.
 */
interface StoredReview extends Pick<MuteReview, 'id' | 'step' | 'proposedDurationMinutes'> {
  player: PlayerRecord;
  status: MuteReviewStatus;
  createdAt: Date;
  decidedAt: Date | null;
}

const WEEK_MINUTES = 7 * 24 * 60;

/** Mutes so long that a moderator has to approve them. */
export function adminMuteReviews({ http, use }: Ground) {
  const { now } = use(clock);
  const { cast } = use(players);
  const { moderator } = use(staffCalls);
  const { add } = use(bans);
  // Null minutes stand for a mute without an end. The age in hours is subtracted from the current
  // time, so 49 puts the proposal two days and an hour back.
  const queue = (player: PlayerRecord, step: string, minutes: number | null, hoursAgo: number) => ({
    id: randomUUID(),
    player,
    step,
    proposedDurationMinutes: minutes,
    status: 'PENDING' as const,
    createdAt: new Date(now().getTime() - hoursAgo * HOUR_MS),
    decidedAt: null,
  });
  const reviews: StoredReview[] = [
    queue(cast.saffron, 'Third mute in a month', WEEK_MINUTES, 49),
    queue(cast.pim, 'Last step', null, 60),
  ];

  /** The proposed mute, counted from now rather than from when it was proposed. */
  const muteOf = ({ proposedDurationMinutes: minutes }: Pick<MuteReview, 'proposedDurationMinutes'>) => ({
    scope: 'CHAT' as const,
    expiresAt: minutes === null ? null : new Date(now().getTime() + minutes * MINUTE_MS),
  });

  http.get('/api/admin/mute-reviews', moderator, (c) =>
    c.json<MuteReviewsAnswer>({
      reviews: reviews.map(({ player, createdAt, decidedAt, ...review }) => ({
        ...review,
        playerId: player.id,
        displayName: player.displayName,
        deleted: false,
        createdAt: createdAt.toISOString(),
        decidedAt: decidedAt?.toISOString() ?? null,
      })),
    }),
  );

  // An unknown id gives 404 and a review already decided gives 409, so a second moderator can't
  // apply the same mute again or overturn the decision.
  function pending(id: string): StoredReview {
    const review = reviews.find((one) => one.id === id);
    if (!review) throw new Refusal(404, 'There is no such review.');
    if (review.status !== 'PENDING') throw new Refusal(409, 'Somebody has decided about it already.');
    return review;
  }
  // `Object.assign` changes the review in the queue and returns that same object, which the
  // dismissal relies on.
  const decide = (review: StoredReview, status: MuteReviewStatus) =>
    Object.assign(review, { status, decidedAt: now() });

  http.post('/api/admin/mute-reviews/:id/approve', moderator, (c) => {
    const review = pending(c.req.param('id'));
    const { player, step } = review;
    // The mute is added before the review is marked, so a failure here leaves it pending. A week
    // approved 49 hours after the proposal still lasts its full 10080 minutes from now.
    add(player, { ...muteOf(review), reason: step });
    decide(review, 'APPROVED');
    c.var.log('mute_extended', 'player', player.id, step);
    return c.body(null, 204);
  });

  http.post('/api/admin/mute-reviews/:id/dismiss', moderator, (c) => {
    const { player, step } = decide(pending(c.req.param('id')), 'DISMISSED');
    c.var.log('mute_review_dismissed', 'player', player.id, step);
    return c.body(null, 204);
  });
}
