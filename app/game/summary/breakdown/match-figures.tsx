/*
 * Shows the figures of the match as a whole and, below them, a section with totals and averages
 * for each seat. Everything is calculated from the timeline except the number of turns, which the
 * match supplies. Averages and minutes are rounded for display.
 */
import { MINUTE_MS } from '#shared/lib/dates';
import { roundTo } from '#shared/lib/numbers';
import { Panel } from '../../../core/kit/layout/panel';
import { styleVariables } from '../../../core/kit/style-variables';
import { StatTile } from '../../../core/kit/tiles/stat-tile';
import { amountOf, eventsOf, type HealthTimelineEvent } from './health-events';
import { SeatName } from './seat-name';
import type { Seat } from './seats';

interface MatchFiguresProps {
  seats: readonly Seat[];
  events: readonly HealthTimelineEvent[];
  /**
   * The count from the match, which can be higher than the turn of the last event if nothing
   * happened to anybody's health after it.
   */
  turnNumber: number;
}

export function MatchFigures({ seats, events, turnNumber }: MatchFiguresProps) {
  return (
    <Panel title="Game Statistics" accent="arena" contentClassName="qlmr-breakdown__figures">
      <div className="qlmr-statrow">
        <StatTile label="Total Turns" value={turnNumber} accent="gold" />
        <StatTile label="Total Events" value={events.length} accent="gold" />
        <StatTile label="Duration" value={`${minutesOf(events)}m`} accent="gold" />
      </div>
      <div className="qlmr-breakdown__players">
        {seats.map((seat) => (
          <PlayerFigures key={seat.id} {...{ seat, events, turnNumber }} />
        ))}
      </div>
    </Panel>
  );
}

function minutesOf(events: readonly HealthTimelineEvent[]): number {
  // Measures from the first event to the last, so the time before the first hit or heal isn't
  // included. Without events both are 0.
  const [first, last] = [events[0]?.timestamp ?? 0, events.at(-1)?.timestamp ?? 0];
  // At least 1: a single event, or a few within some seconds, would otherwise show "0m".
  return Math.max(1, roundTo((last - first) / MINUTE_MS));
}

function PlayerFigures({ seat, events, turnNumber }: Omit<MatchFiguresProps, 'seats'> & { seat: Seat }) {
  const hits = eventsOf(events, 'damage', seat.id);
  const damage = amountOf(hits);
  // The keys are the visible labels, shown in the order written here. Both averages check their
  // divisor first and fall back to 0 for a player who was never hit and for a match without turns.
  const figures = {
    'Dmg Taken': damage,
    Healed: amountOf(eventsOf(events, 'heal', seat.id)),
    'Hits Taken': hits.length,
    'Avg/Hit': hits.length > 0 ? roundTo(damage / hits.length) : 0,
    'Dmg/Turn': turnNumber > 0 ? roundTo(damage / turnNumber) : 0,
  };
  return (
    <section className="qlmr-breakdown__player" style={styleVariables({ '--side': seat.color })}>
      <h3>
        <SeatName seat={seat} />
      </h3>
      <dl>
        {Object.entries(figures).map(([label, value]) => (
          <div key={label}>
            <dt>{label}</dt>
            <dd>{value}</dd>
          </div>
        ))}
      </dl>
    </section>
  );
}
