/*
 * Renders the panel where a host marks moments of the match. The text line and the preset buttons
 * both end in `markReplay`, with a typed label or a fixed one. Neither adds a row by itself: the
 * list is drawn from `replayMarkers` in the game store and changes when the store does. Each row
 * passes its marker's `id` back to the store to jump to that moment or to delete the marker.
 */
import { MARKER_LABEL_MAX, type ReplayMarker } from '#shared/api/game-events';
import { TURN_PHASE_LABELS } from '#shared/dice-throne/turn-phases';
import { ownValue } from '#shared/lib/records';
import { countText } from '#shared/lib/texts';
import { onFirstClick } from '../../core/kit/buttons/first-click';
import { EmptyState } from '../../core/kit/notices/empty-state';
import { useGameStore } from '../session/game-store';
import { SendLine } from './send-line';
import { Somebody } from './somebody';

/**
 * Each text is the React key, the caption and the label that is sent, so no two may be equal. The
 * limit of the text field, `MARKER_LABEL_MAX`, isn't applied to them here.
 */
const QUICK_MARKER_LABELS = ['Replay This!', 'Big Roll', 'Clutch Play', 'Highlight'] as const;

/** Lists the moments marked for the replay, and marks the current one. */
export function ReplayMarkers() {
  // Shown in reverse, so the last marker of the array comes first. `toReversed` returns a new
  // array; reversing in place would reorder the store's own array on every render.
  const markers = useGameStore((store) => store.replayMarkers);
  // Reading the actions through `getState` adds no subscription.
  const { markReplay, refreshMarkers } = useGameStore.getState();
  return (
    <>
      <SendLine
        label="Marker"
        placeholder="e.g. Critical roll, Big combo..."
        maxLength={MARKER_LABEL_MAX}
        action="Mark"
        onSend={markReplay}
      />
      <div className="qlmr-production__effects">
        {QUICK_MARKER_LABELS.map((label) => (
          <button
            key={label}
            type="button"
            className="qlmr-btn"
            onClick={onFirstClick(() => markReplay(label))}
          >
            {label}
          </button>
        ))}
      </div>
      <div className="qlmr-production__count">
        <span>{countText(markers.length, 'marker')}</span>
        <button type="button" className="qlmr-btn qlmr-btn--sm" onClick={refreshMarkers}>
          Refresh
        </button>
      </div>
      {markers.length === 0 ? (
        <EmptyState>No replay markers yet. Mark key moments during the game!</EmptyState>
      ) : (
        <ul className="qlmr-production__entries">
          {markers.toReversed().map((marker) => (
            <Marker key={marker.id} marker={marker} />
          ))}
        </ul>
      )}
    </>
  );
}

/**
 * Combined with the empty locale list, this formats in the viewer's own locale and time zone, with
 * seconds to tell close markers apart.
 */
const TIME_OF_DAY = { hour: '2-digit', minute: '2-digit', second: '2-digit' } as const;

/**
 * A `phase` without an entry in `TURN_PHASE_LABELS` is shown as it is.
 */
function Marker({
  marker: { id, label, timestamp, turnNumber, phase, createdBy },
}: {
  marker: ReplayMarker;
}) {
  // Once the state is final, jumping is disabled, but markers can still be deleted.
  const isFinal = useGameStore(({ gameState }) => gameState?.isFinal);
  const { jumpToMarker, removeMarker } = useGameStore.getState();
  return (
    <li>
      <p className="qlmr-production__entry-head">
        <strong>{label}</strong>
        <time>{new Date(timestamp).toLocaleTimeString([], TIME_OF_DAY)}</time>
      </p>
      <p>
        Turn {turnNumber} / {ownValue(TURN_PHASE_LABELS, phase) ?? phase} — by{' '}
        <Somebody playerId={createdBy}>Unknown</Somebody>
      </p>
      <div className="qlmr-production__line">
        <button
          type="button"
          className="qlmr-btn qlmr-btn--sm"
          disabled={isFinal}
          onClick={() => jumpToMarker(id)}
        >
          Jump to State
        </button>
        <button
          type="button"
          className="qlmr-btn qlmr-btn--ghost qlmr-btn--sm"
          onClick={() => removeMarker(id)}
        >
          Delete
        </button>
      </div>
    </li>
  );
}
