/*
 * Collects four star ratings and an optional comment about an opponent and posts them as a review.
 * The component goes through three views: a button that opens the form, the form, and a
 * confirmation that replaces both for good once the service has accepted the review. A failed
 * attempt leaves the form and its values in place, so the player can submit again.
 */
import { useState } from 'react';
import type { GamePlayer } from '#shared/api/game-state';
import { type PlayerReview as GivenReview, REVIEW_CATEGORIES, REVIEW_COMMENT_MAX } from '#shared/api/reviews';
import { nothing } from '#shared/lib/reading';
import { cutText } from '#shared/lib/texts';
import { callService, succeeds } from '../../core/api/call-service';
import { jsonRequest } from '../../core/api/json-request';
import { useTask } from '../../core/async/use-task';
import { Form } from '../../core/kit/fields/form';
import { Icon } from '../../core/kit/icons/icon';
import { FormMessage } from '../../core/kit/notices/form-message';
import { PlayerLink } from '../../players/player-link';
import { StarRating } from './star-rating';
import './player-review.css';

/**
 * 0 means "not rated yet". The keys must be the lowercase names of `REVIEW_CATEGORIES`, because
 * the form looks the ratings up that way.
 */
const UNRATED = { sportsmanship: 0, attitude: 0, knowledge: 0, reliability: 0 };

interface PlayerReviewProps {
  gameId: string | undefined;
  opponent: GamePlayer;
}

/** Lets the player rate their opponent. Closing the form keeps the entered values. */
export function PlayerReview({ gameId, opponent }: PlayerReviewProps) {
  // The ratings and the comment live beside this flag and not in the form, which is why Cancel
  // doesn't lose them.
  const [isOpen, setOpen] = useState(false);
  const [ratings, setRatings] = useState(UNRATED);
  const [comment, setComment] = useState('');
  const { isBusy, error, run } = useTask('');
  const [isDone, setDone] = useState(false);
  // One category left at 0 keeps the submit button disabled: 5, 4, 3 and 0 are not enough.
  const isComplete = Object.values(ratings).every((rating) => rating > 0);

  async function submit(): Promise<void> {
    const written = comment.trim();
    // Spreading an empty string or undefined adds nothing, so a missing `gameId` or a comment of
    // blanks is left out of the request altogether.
    const review = {
      reviewedId: opponent.id,
      ...(gameId && { gameId }),
      ...ratings,
      ...(written && { comment: written }),
    };
    const request = jsonRequest<GivenReview>('POST', review);
    // A refusal is turned into an exception, since `run` takes a failure of the task from there
    // and provides the message as `error`. The text is the same for whatever reason the request
    // failed.
    if (!(await succeeds(callService('/api/reviews', nothing, request)))) {
      throw new Error('Failed to submit review. You may have already reviewed this game.');
    }
    // Reached only after a success, because the `throw` above ends the function.
    setDone(true);
  }

  if (isDone) {
    return (
      <p className="qlmr-review__done" role="status">
        <Icon name="check" /> Review Submitted
      </p>
    );
  }
  if (!isOpen) {
    return (
      <button type="button" className="qlmr-btn" data-accent="gold" onClick={() => setOpen(true)}>
        <Icon name="star" /> Rate Opponent
      </button>
    );
  }
  return (
    <Form className="qlmr-review" isBusy={isBusy} onSubmit={() => void run(submit)}>
      <h3>
        Rate <PlayerLink playerId={opponent.id} displayName={opponent.displayName} liveSession />
      </h3>
      {REVIEW_CATEGORIES.map((label) => {
        // `toLowerCase` returns a plain `string`; the cast restores the exact key, such as
        // "attitude" for "Attitude", so that `ratings[key]` is type-checked.
        const key = label.toLowerCase() as Lowercase<typeof label>;
        return (
          <StarRating
            key={key}
            label={label}
            value={ratings[key]}
            onChange={(rating) => setRatings({ ...ratings, [key]: rating })}
          />
        );
      })}
      <textarea
        name="comment"
        rows={2}
        aria-label="Comment"
        placeholder={`Optional comment (max ${REVIEW_COMMENT_MAX} chars)`}
        value={comment}
        onChange={({ target }) => setComment(cutText(target.value, REVIEW_COMMENT_MAX))}
      />
      <div className="qlmr-actions">
        <button type="button" className="qlmr-btn qlmr-btn--ghost" onClick={() => setOpen(false)}>
          Cancel
        </button>
        <button type="submit" className="qlmr-btn qlmr-btn--primary" disabled={isBusy || !isComplete}>
          {isBusy ? 'Submitting...' : 'Submit Review'}
        </button>
      </div>
      <FormMessage tone="error" isWaiting={isBusy}>
        {error}
      </FormMessage>
    </Form>
  );
}
