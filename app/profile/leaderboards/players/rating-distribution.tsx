/*
 * Draws a bar chart of how many players on the page fall into each step of 100 rating points.
 * `ratingBuckets` does the counting, and the component turns the counts into SVG coordinates. Its
 * `aria-label` repeats them as text.
 */
import type { LeaderboardRow } from '#shared/api/rankings';
import { RATING_LABEL } from '#shared/games/rating';
import { clamp } from '#shared/lib/numbers';
import { ratingBuckets } from './rating-buckets';
import './rating-distribution.css';

/**
 * `left` is the position of the vertical axis. `width` is only a target for sizing the bars, not
 * the width of the chart.
 */
const PLOT = { left: 25, height: 140, width: 400 };
const GAP = 8;
const RATING_HELP = `Rating is your ${RATING_LABEL} — see the Elo rating system on Wikipedia (https://en.wikipedia.org/wiki/Elo_rating_system)`;

/** With fewer players, no chart is shown. */
const FEWEST_PLAYERS = 3;

/** A chart of the ratings on the current page. */
export function RatingDistribution({ rows }: { rows: readonly Pick<LeaderboardRow, 'skillRating'>[] }) {
  if (rows.length < FEWEST_PLAYERS) return null;
  // Steps without players are included with a count of 0. They keep their label on the axis but
  // get no number.
  const buckets = ratingBuckets(rows.map(({ skillRating }) => skillRating));
  // At least 1, so the division below can't be by zero.
  const most = Math.max(1, ...buckets.map(({ count }) => count));
  // 4 buckets would get 100 each and are capped at 50, 10 buckets get 40, and 40 buckets would get
  // 10 and are raised to 20.
  const bar = clamp(PLOT.width / buckets.length, 20, 50);
  // 10 buckets give 10 × (40 + 8) + 40 = 520, so the chart can grow beyond 400 and scroll.
  const width = buckets.length * (bar + GAP) + 40;
  return (
    <section className="qlmr-rating-spread">
      <h2 title={RATING_HELP}>{RATING_LABEL} Distribution</h2>
      {/* biome-ignore lint/a11y/noNoninteractiveTabindex: it scrolls, so keyboard users must be able to focus it. */}
      <div className="qlmr-rating-spread__plot" tabIndex={0}>
        <svg
          width={width}
          height={PLOT.height + 30}
          role="img"
          aria-label={buckets.map(({ from, count }) => `${from}: ${count}`).join(', ')}
        >
          <path d={`M${PLOT.left} 0V${PLOT.height}H${width}`} />
          {buckets.map(({ from, count }, index) => {
            const x = PLOT.left + 5 + index * (bar + GAP);
            // The fullest bucket takes the whole 140, and one with half as many players takes 70.
            // SVG counts y downwards, so the bar starts at 140 minus its height.
            const height = (count / most) * PLOT.height;
            return (
              <g key={from}>
                <rect x={x} y={PLOT.height - height} width={bar} height={height} rx="3" />
                {count > 0 && (
                  <text x={x + bar / 2} y={PLOT.height - height - 4}>
                    {count}
                  </text>
                )}
                <text x={x + bar / 2} y={PLOT.height + 16}>
                  {from}
                </text>
              </g>
            );
          })}
        </svg>
      </div>
    </section>
  );
}
