/*
 * Draws a line chart in SVG with one line for each seat. The events are first turned into one
 * series of health values per seat, all of the same length, and two scale functions then map
 * position and health to coordinates. The horizontal axis counts events, not turns or time.
 */
import { round1, roundTo } from '#shared/lib/numbers';
import { Panel } from '../../../core/kit/layout/panel';
import type { HealthTimelineEvent } from './health-events';
import { Legend } from './legend';
import { SeatName } from './seat-name';
import type { Seat } from './seats';

/**
 * Units of the `viewBox`, not pixels: the drawing scales with the element.
 */
const WIDTH = 700;
const HEIGHT = 200;
/**
 * Free space on all four sides, which holds the health labels on the left and the caption at the
 * bottom.
 */
const MARGIN = 32;
/** Used if the service doesn't send a maximum. */
const USUAL_HEALTH = 50;

interface HealthOverTimeProps {
  seats: readonly Seat[];
  events: readonly HealthTimelineEvent[];
}

/** A chart with the health of each player after every event. */
export function HealthOverTime({ seats, events }: HealthOverTimeProps) {
  // A host may raise health above its maximum.
  const top = Math.max(
    ...seats.map(({ maxHealth }) => maxHealth || USUAL_HEALTH),
    ...events.map(({ hpAfter }) => hpAfter),
  );
  // Each series has one value more than there are events, because it begins with the health before
  // the first one.
  const healths = seats.map(({ id, maxHealth }) => {
    const line = [maxHealth || top];
    // An event changes the health of one player; the others repeat their last value, so that all
    // lines have a point at every event.
    for (const { playerId, hpAfter } of events) line.push(playerId === id ? hpAfter : (line.at(-1) ?? top));
    return line;
  });
  // With two events the points are at 32, 350 and 668. There must be at least one event, since 0 /
  // 0 would give NaN; the page renders the chart only then.
  const x = (index: number) => round1(MARGIN + (index / events.length) * (WIDTH - 2 * MARGIN));
  // SVG counts downwards, so `top` is at 32 and 0 at 168. With a top of 50, a health of 38 is at
  // 64.6.
  const y = (health: number) => round1(MARGIN + (1 - health / top) * (HEIGHT - 2 * MARGIN));
  return (
    <Panel title="HP Over Time" accent="arena">
      <svg
        className="qlmr-breakdown__chart"
        viewBox={`0 0 ${WIDTH} ${HEIGHT}`}
        role="img"
        aria-label={`HP of ${seats.map(({ name }) => name).join(' and ')} over ${events.length} events`}
      >
        {[0, 0.25, 0.5, 0.75, 1].map((share) => (
          <g key={share}>
            <line x1={MARGIN} x2={WIDTH - MARGIN} y1={y(share * top)} y2={y(share * top)} />
            <text x={MARGIN - 4} y={y(share * top) + 4} textAnchor="end">
              {roundTo(share * top)}
            </text>
          </g>
        ))}
        {seats.map(({ id, chartColor }, player) => {
          // `healths` was built from the same seats, so the position finds the series. The last
          // point gets a larger circle.
          const points = (healths[player] ?? []).map((health, index) => [x(index), y(health)] as const);
          return (
            <g key={id} style={{ color: chartColor }}>
              <polyline points={points.map((point) => point.join()).join(' ')} />
              {points.map(([cx, cy], index) => (
                <circle key={cx} cx={cx} cy={cy} r={index === events.length ? 4 : 2} />
              ))}
            </g>
          );
        })}
        <text x={WIDTH / 2} y={HEIGHT - 8} textAnchor="middle">
          Events ({events.length})
        </text>
      </svg>
      <Legend
        entries={seats.map((seat) => ({
          id: seat.id,
          label: <SeatName seat={seat} />,
          color: seat.chartColor,
        }))}
      />
    </Panel>
  );
}
