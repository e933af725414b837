/*
 * Draws the win rate series as an SVG line with the latest value beside it.
 */
import type { WinRatePoint } from '#shared/stats/win-rate-series';
import './win-rate-sparkline.css';

const WIDTH = 300;
const HEIGHT = 100;

/** A line chart of the win rate after each match. */
export function WinRateSparkline({ points }: { points: readonly WinRatePoint[] }) {
  const latest = points.at(-1);
  if (!latest) return <p>No decided games recorded yet</p>;
  // Five points lie 75 units apart. A single one is centred at 150, as dividing by length - 1
  // would give 0 / 0.
  const x = (index: number) => (points.length > 1 ? (index / (points.length - 1)) * WIDTH : WIDTH / 2);
  // SVG counts y downwards. As HEIGHT is 100, percentages need no scaling: 60% lies at y = 40.
  const line = points.map(({ index, cumulativeWinRate }) => `${x(index)},${HEIGHT - cumulativeWinRate}`);
  return (
    <div className="qlmr-sparkline">
      <svg
        viewBox={`0 0 ${WIDTH} ${HEIGHT}`}
        preserveAspectRatio="none"
        role="img"
        aria-label={`Win rate trend, latest ${latest.cumulativeWinRate}%`}
      >
        {[0, 25, 50, 75, 100].map((y) => (
          <line key={y} x2={WIDTH} y1={y} y2={y} />
        ))}
        {/* A line with a single point would be invisible. */}
        <polyline points={(line.length > 1 ? line : [...line, ...line]).join(' ')} />
      </svg>
      <strong>{latest.cumulativeWinRate}%</strong>
    </div>
  );
}
