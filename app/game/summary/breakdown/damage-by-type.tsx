/*
 * Draws one horizontal bar for each seat, split by the type of the damage taken, with a legend
 * below. The hits of a seat are grouped by the fixed list of logged types, and all bars share one
 * scale, so their lengths can be compared between players.
 */
import { LOGGED_DAMAGE_TYPES, type LoggedDamageType } from '#shared/api/game-state';
import { exactPctOf } from '#shared/stats/measures';
import { Panel } from '../../../core/kit/layout/panel';
import { HEALTH_LOG_DAMAGE_STYLES } from '../damage-styles';
import { amountOf, eventsOf, type HealthTimelineEvent } from './health-events';
import { Legend } from './legend';
import { SeatName } from './seat-name';
import type { Seat } from './seats';

/**
 * Separate from the text colours in `HEALTH_LOG_DAMAGE_STYLES`. The record type demands a colour
 * for each logged type, so a new type doesn't compile without one.
 */
const CHART_COLORS: Readonly<Record<LoggedDamageType, string>> = {
  normal: '#ef4444',
  undefendable: '#f97316',
  collateral: '#fbbf24',
  pure: 'var(--text)',
  ultimate: '#ffd700',
  counter: '#ff3da6',
};

/**
 * The order of this list is the order of the segments in a bar and of the legend, whatever the
 * order of the hits.
 */
const TYPES = LOGGED_DAMAGE_TYPES.map((type) => ({
  id: type,
  label: HEALTH_LOG_DAMAGE_STYLES[type].label,
  color: CHART_COLORS[type],
}));

interface DamageByTypeProps {
  seats: readonly Seat[];
  events: readonly HealthTimelineEvent[];
}

export function DamageByType({ seats, events }: DamageByTypeProps) {
  const bars = seats.map((seat) => {
    const hits = eventsOf(events, 'damage', seat.id);
    // A hit without a type counts as normal. A type outside the list gets no segment, but its
    // amount is still part of `total`.
    const parts = TYPES.map((type) => ({
      ...type,
      amount: amountOf(hits.filter(({ damageType = 'normal' }) => damageType === type.id)),
    }));
    return { seat, total: amountOf(hits), parts: parts.filter(({ amount }) => amount > 0) };
  });
  // The highest total fills the whole bar: with totals of 12 and 50, the first bar takes up 24%.
  // The 1 avoids a division by zero if nobody was hit.
  const scale = Math.max(1, ...bars.map(({ total }) => total));
  return (
    <Panel title="Damage Taken by Type" accent="arena">
      <ul className="qlmr-breakdown__bars">
        {bars.map(({ seat, total, parts }) => (
          <li key={seat.id}>
            <SeatName seat={seat} />
            <span className="qlmr-breakdown__bar">
              {parts.map(({ label, color, amount }) => (
                <i
                  key={label}
                  title={`${label}: ${amount}`}
                  style={{ width: `${exactPctOf(amount, scale)}%`, background: color }}
                />
              ))}
            </span>
            <strong>{total}</strong>
          </li>
        ))}
      </ul>
      <Legend entries={TYPES} />
    </Panel>
  );
}
