/*
 * Draws a bar chart of the damage that the players took in each turn, with one column for each
 * turn and one bar in it for each seat. The hits are first summed into a table of turns and seats,
 * whose highest amount then sets the scale of all bars.
 */
import { clamp } from '#shared/lib/numbers';
import { Panel } from '../../../core/kit/layout/panel';
import { amountOf, eventsOf, type HealthTimelineEvent } from './health-events';
import type { Seat } from './seats';

const PLOT_WIDTH = 600;
const PLOT_HEIGHT = 100;

interface DamageByTurnProps {
  seats: readonly Seat[];
  events: readonly HealthTimelineEvent[];
}

export function DamageByTurn({ seats, events }: DamageByTurnProps) {
  const hits = eventsOf(events, 'damage');
  // Heals count here too, so a last turn without hits still gets its column. The 1 keeps one
  // column if there are no events.
  const lastTurn = Math.max(1, ...events.map(({ turn }) => turn));
  // `turns[index][player]` belongs to turn `index + 1` and to the seat at position `player`. The
  // markup relies on this order.
  const turns = Array.from({ length: lastTurn }, (_, index) =>
    seats.map(({ id }) =>
      amountOf(hits.filter(({ turn, playerId }) => turn === index + 1 && playerId === id)),
    ),
  );
  // At least 1, so that a match without damage doesn't divide by zero.
  const most = Math.max(1, ...turns.flat());
  // 30 turns get 20 pixels each. 10 turns would get 60 and are limited to 28; 100 turns would get
  // 6 and are raised to 8, which makes the list wider than the plot.
  const width = clamp(PLOT_WIDTH / lastTurn, 8, 28);
  // Small amounts stay visible: 1 of 200 would be half a pixel and becomes 2. No damage gets no
  // bar.
  const heightOf = (amount: number) => (amount > 0 ? Math.max(2, (amount / most) * PLOT_HEIGHT) : 0);
  return (
    <Panel title="Damage Taken Per Turn" accent="arena">
      {/* biome-ignore lint/a11y/noNoninteractiveTabindex: the chart can be scrolled, so it must be focusable. */}
      <ol className="qlmr-breakdown__turns" tabIndex={0} aria-label="Turns">
        {turns.map((amounts, index) => (
          // biome-ignore lint/suspicious/noArrayIndexKey: the index is the turn number.
          <li key={index} style={{ width }}>
            <span style={{ height: PLOT_HEIGHT }}>
              {seats.map(({ id, name, chartColor }, player) => (
                <i
                  key={id}
                  title={`${name}: ${amounts[player]}`}
                  style={{ height: heightOf(amounts[player] ?? 0), background: chartColor }}
                />
              ))}
            </span>
            {index + 1}
          </li>
        ))}
      </ol>
      <p className="qlmr-breakdown__caption">Turn</p>
    </Panel>
  );
}
