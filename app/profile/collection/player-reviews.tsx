/*
 * Shows how opponents have rated a player, with the averages on top and the latest comments below.
 * PlayerReviews makes two separate requests, one for the summary and one for the recent reviews.
 * The summary decides between the ratings, the empty state and the loading line, while the recent
 * list is added whenever it has entries, so neither part waits for the other.
 */
import { displayPlayerName } from '#shared/account/deleted-players';
import { PlayerReviewSummary, RecentReview } from '#shared/api/reviews';
import { localDayText } from '#shared/lib/dates';
import { list } from '#shared/lib/reading';
import { ownValue } from '#shared/lib/records';
import { capitalize } from '#shared/lib/texts';
import { callService } from '../../core/api/call-service';
import { useAnswer } from '../../core/async/use-answer';
import { Icon } from '../../core/kit/icons/icon';
import { Panel } from '../../core/kit/layout/panel';
import { EmptyState } from '../../core/kit/notices/empty-state';
import { LoadingLine } from '../../core/kit/notices/loading-line';
import { WinRateBar } from '../../core/kit/tiles/win-rate-bar';
import './player-reviews.css';

/**
 * The list from the service may be longer; the rest is cut off.
 */
const RECENT_SHOWN = 5;
/**
 * The positions of the stars, each compared with the rounded overall rating.
 */
const STARS = [1, 2, 3, 4, 5];

/**
 * Looked up by the category names that the service sends as keys of the averages. A category that
 * isn't listed here still gets a bar, in cyan.
 */
const REVIEW_COLORS = {
  sportsmanship: 'var(--cyan)',
  attitude: 'var(--magenta)',
  knowledge: 'var(--gold)',
  reliability: 'var(--green)',
};

/** Reviews of the player by opponents. */
export function PlayerReviews({ playerId }: { playerId: string }) {
  // Serves as the address of the summary, as the base for the recent reviews and as the key of
  // both answers.
  const path = `/api/reviews/player/${encodeURIComponent(playerId)}`;
  const { answer, hasFailed, retry } = useAnswer(path, (signal) =>
    callService(path, PlayerReviewSummary, { signal }),
  );
  // Only the answer is taken. If this request fails, the section is left out and the ratings above
  // aren't affected.
  const { answer: recent } = useAnswer(path, (signal) =>
    callService(`${path}/recent`, list(RecentReview), { signal }),
  );
  // Ratings need at least one review, so the averages of a player with none are never drawn. The
  // loading line shows as long as there is neither an answer nor a failure.
  return (
    <Panel title="Player Reviews" accent="community" contentClassName="qlmr-reviews">
      {answer && answer.totalReviews > 0 && <Ratings summary={answer} />}
      {(hasFailed || answer?.totalReviews === 0) && (
        <EmptyState
          action={
            hasFailed && (
              <button type="button" className="qlmr-btn" onClick={retry}>
                Try again
              </button>
            )
          }
        >
          No reviews yet. Play games and get reviewed by other players!
        </EmptyState>
      )}
      {!answer && !hasFailed && <LoadingLine />}
      {recent && recent.length > 0 && <RecentReviews reviews={recent} />}
    </Panel>
  );
}

/**
 * Draws a category for each entry in averages, in the order in which they arrive.
 */
function Ratings({ summary: { overall, totalReviews, averages } }: { summary: PlayerReviewSummary }) {
  // Stars are whole: an overall of 3.4 fills three and 3.5 fills four, while the number beside
  // them isn't rounded. The bars turn the five-point scale into percent, so an average of 4.5
  // gives 90.
  return (
    <div>
      <p className="qlmr-reviews__overall">
        <b>{overall}</b>
        {STARS.map((star) => (
          <Icon key={star} name="star" className={star <= Math.round(overall) ? 'is-full' : undefined} />
        ))}
        <small>{totalReviews} reviews</small>
      </p>
      {Object.entries(averages).map(([category, average]) => (
        <div key={category} className="qlmr-reviews__category">
          <p>
            <span>{capitalize(category)}</span> <b>{average}</b>
          </p>
          <WinRateBar percent={average * 20} color={ownValue(REVIEW_COLORS, category) ?? 'var(--cyan)'} />
        </div>
      ))}
    </div>
  );
}

/**
 * Keeps the order of the service and takes the first RECENT_SHOWN entries without sorting, so the
 * newest come first only if they are sent that way. A review without a comment shows just its four
 * scores.
 */
function RecentReviews({ reviews }: { reviews: readonly RecentReview[] }) {
  return (
    <div>
      <h3>Recent Reviews</h3>
      {/* biome-ignore lint/a11y/noNoninteractiveTabindex: it scrolls, so keyboard users must be able to focus it. */}
      <ul className="qlmr-reviews__recent" tabIndex={0}>
        {reviews.slice(0, RECENT_SHOWN).map((review) => (
          <li key={review.id}>
            <p>
              <b>{displayPlayerName(review.reviewerName)}</b>{' '}
              <time>{localDayText(review.createdAt, 'short')}</time>
            </p>
            <small>
              S: {review.sportsmanship} A: {review.attitude} K: {review.knowledge} R: {review.reliability}
            </small>
            {review.comment && <p>{review.comment}</p>}
          </li>
        ))}
      </ul>
    </div>
  );
}
