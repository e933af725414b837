/*
 * Lists the events of the match from the game store, newest first, and lets some of them be marked
 * for the replay. The store holds events oldest first. They are cut into chunks of 50 and keyed by
 * position, and only then reversed, both the chunks and the events inside them. Chunks are drawn
 * when they come near the view, with a reserved height before that, so a log of thousands of
 * events stays usable.
 */
import { memo } from 'react';
import type { GameLogEvent } from '#shared/api/game-events';
import { chunksOf } from '#shared/lib/lists';
import { isOneOf, ownValue } from '#shared/lib/records';
import { countText } from '#shared/lib/texts';
import { DrawnNearby } from '../../core/dom/drawn-nearby';
import { onFirstClick } from '../../core/kit/buttons/first-click';
import { EmptyState } from '../../core/kit/notices/empty-state';
import { useGameStore } from '../session/game-store';
import { Somebody } from './somebody';

/** Event types that aren't listed use the default text colour. */
const LOG_EVENT_COLORS: Readonly<Record<string, string>> = {
  roll: 'var(--blue-link)',
  damage_dealt: 'var(--red)',
  heal: 'var(--green)',
  phase_change: 'oklch(from var(--magenta) l c calc(h - 45))',
  turn_change: 'var(--cyan)',
  host_override: 'oklch(from var(--gold) l c calc(h + 24))',
  activate_ability: 'var(--magenta)',
  sell_card: 'var(--gold)',
  elimination: 'oklch(from var(--red) calc(l - 0.04) calc(c * 1.3) h)',
};

/** Event types that can be marked for the replay. */
const REPLAYED = ['roll', 'damage_dealt', 'activate_ability'] as const;

/**
 * 'damage_dealt' becomes "damage dealt".
 */
const withBlanks = (name: string) => name.replaceAll('_', ' ');

/** Number of events that are rendered together when they scroll near the view. */
const CHUNK_LENGTH = 50;
/** Estimated height of one event, to reserve space for chunks that aren't rendered yet. */
const HEIGHT_REM = 5.5;

/** Newest event first. Memoized: other changes of the match must not re-render the log. */
export const MatchLog = memo(() => {
  // The component has no props, so a change of `eventLog` is what re-renders it.
  const events = useGameStore((store) => store.eventLog);
  const { hostRefreshLog } = useGameStore.getState();
  // With 2,020 events there are 41 chunks. A full one reserves 50 × 5.5 = 275rem, and the last,
  // with 20 events, 110rem. That last chunk holds the newest events and ends up on top, so it
  // alone is marked as wanted from the start. New events go into it or open another chunk, and the
  // full ones keep their keys and contents.
  return (
    <>
      <div className="qlmr-production__count">
        <span>{countText(events.length, 'event')}</span>
        <button type="button" className="qlmr-btn qlmr-btn--sm" onClick={hostRefreshLog}>
          Refresh
        </button>
      </div>
      {events.length === 0 ? (
        <EmptyState>No events yet</EmptyState>
      ) : (
        <div className="qlmr-production__entries">
          {chunksOf(events, CHUNK_LENGTH)
            .map((chunk, place, { length }) => (
              <DrawnNearby
                // biome-ignore lint/suspicious/noArrayIndexKey: events are only appended.
                key={place}
                height={`${chunk.length * HEIGHT_REM}rem`}
                isWanted={place === length - 1}
              >
                <LoggedEvents events={chunk} />
              </DrawnNearby>
            ))
            .toReversed()}
        </div>
      )}
    </>
  );
});

/**
 * The keys are given before the list is reversed. Positions counted from the top would change for
 * all events whenever one is added, and React would match elements to the wrong events.
 */
const LoggedEvents = ({ events }: { events: readonly GameLogEvent[] }) => (
  <ol className="qlmr-production__entries" reversed>
    {events
      // biome-ignore lint/suspicious/noArrayIndexKey: events are only appended.
      .map((event, place) => <LoggedEvent key={place} event={event} />)
      .toReversed()}
  </ol>
);

/**
 * The player, target, details and replay button each appear only if the event has them. A target
 * is shown only along with a player.
 */
function LoggedEvent({ event }: { event: GameLogEvent }) {
  const { eventType, turnNumber, phase, playerId, targetId, data } = event;
  const { markReplay } = useGameStore.getState();
  // Used in capitals as the heading and unchanged in the replay label, as in "damage dealt — T3".
  const name = withBlanks(eventType);
  // `JSON.stringify` keeps nested values readable, where plain text would give "[object Object]".
  // `{ amount: 4 }` becomes "amount: 4", and strings keep their quotes.
  const details = Object.entries(data).map(([key, value]) => `${key}: ${JSON.stringify(value)}`);
  return (
    <li>
      <p className="qlmr-production__entry-head">
        <strong style={{ color: ownValue(LOG_EVENT_COLORS, eventType) }}>{name.toUpperCase()}</strong>
        <span>
          T{turnNumber} {withBlanks(phase)}
        </span>
      </p>
      {playerId && (
        <p>
          <Somebody playerId={playerId}>{playerId}</Somebody>
          {targetId && (
            <>
              {' -> '}
              <Somebody playerId={targetId}>{targetId}</Somebody>
            </>
          )}
        </p>
      )}
      {details.length > 0 && <p>{details.join(', ')}</p>}
      {isOneOf(REPLAYED, eventType) && (
        <button
          type="button"
          className="qlmr-btn qlmr-btn--ghost qlmr-btn--sm"
          onClick={onFirstClick(() => markReplay(`${name} — T${turnNumber}`))}
        >
          + Mark as replay
        </button>
      )}
    </li>
  );
}
