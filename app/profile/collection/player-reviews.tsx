import { displayPlayerName } from '#shared/account/deleted-players';
import { PlayerReviewSummary, RecentReview } from '#shared/api/reviews';
import { localDayText } from '#shared/lib/dates';
import { list } from '#shared/lib/reading';
import { ownValue } from '#shared/lib/records';
import { callService } from '../../core/api/call-service';
import { useAnswer } from '../../core/async/use-answer';
import { Icon } from '../../core/kit/icons/icon';
import { Panel } from '../../core/kit/layout/panel';
import { EmptyState } from '../../core/kit/notices/empty-state';
import { FailedState } from '../../core/kit/notices/failed-state';
import { LoadingLine } from '../../core/kit/notices/loading-line';
import { WinRateBar } from '../../core/kit/tiles/win-rate-bar';
import './player-reviews.css';

const RECENT_SHOWN = 5;
const STARS = [1, 2, 3, 4, 5];

const REVIEW_COLORS = {
  sportsmanship: 'var(--cyan)',
  attitude: 'var(--magenta)',
  knowledge: 'var(--gold)',
  reliability: 'var(--green)',
};

async function loadReviews(playerId: string, signal: AbortSignal) {
  const path = `/api/reviews/player/${encodeURIComponent(playerId)}`;
  const [summary, recent] = await Promise.all([
    callService(path, PlayerReviewSummary, { signal }),
    callService(`${path}/recent`, list(RecentReview), { signal }),
  ]);
  return { summary, recent };
}

/** What others thought of the player after their matches. */
export function PlayerReviews({ playerId }: { playerId: string }) {
  const { answer, hasFailed, retry } = useAnswer(playerId, (signal) => loadReviews(playerId, signal));
  return (
    <Panel title="Player Reviews" accent="community" contentClassName="qlmr-reviews">
      {answer && <Reviews {...answer} />}
      {!answer && hasFailed && <FailedState onRetry={retry}>Could not load the reviews.</FailedState>}
      {!answer && !hasFailed && <LoadingLine />}
    </Panel>
  );
}

function Reviews({ summary, recent }: Awaited<ReturnType<typeof loadReviews>>) {
  if (summary.totalReviews === 0) {
    return <EmptyState>No reviews yet. Play games and get reviewed by other players!</EmptyState>;
  }
  const { overall, totalReviews, averages } = summary;
  return (
    <>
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
              <span>{category}</span> <b>{average}</b>
            </p>
            <WinRateBar percent={average * 20} color={ownValue(REVIEW_COLORS, category) ?? 'var(--cyan)'} />
          </div>
        ))}
      </div>
      {recent.length > 0 && (
        <div>
          <h3>Recent Reviews</h3>
          {/* biome-ignore lint/a11y/noNoninteractiveTabindex: a long one scrolls, by keyboard too. */}
          <ul className="qlmr-reviews__recent" tabIndex={0}>
            {recent.slice(0, RECENT_SHOWN).map((review) => (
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
      )}
    </>
  );
}
