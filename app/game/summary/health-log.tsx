import { useEffect, useEffectEvent, useLayoutEffect, useRef, useState } from 'react';
import { useIsNear } from '../../core/dom/use-is-near';
import { useGameStore } from '../session/game-store';
import { healthLogAge } from './health-log-age';
import { HealthLogEntry } from './health-log-entry';
import './health-log.css';

const HEALTH_LOG_PREVIEW_COUNT = 3;

/** Number of entries rendered at first in the opened log, and added each time the user scrolls to the last of them. */
const DRAWN_AT_ONCE = 50;

/** Changes of health, combat points and cards, newest first. */
export function HealthLog() {
  const log = useGameStore((store) => store.gameState?.healthChangeLog) ?? [];
  const [isOpen, setOpen] = useState(false);
  const [drawnCount, setDrawnCount] = useState(DRAWN_AT_ONCE);
  const list = useRef<HTMLOListElement>(null);
  const newestFirst = log.toReversed();
  const shown = isOpen ? newestFirst : newestFirst.slice(0, HEALTH_LOG_PREVIEW_COUNT);
  const hiddenCount = log.length - shown.length;

  // biome-ignore lint/correctness/useExhaustiveDependencies: scrolls to the top whenever an entry is added.
  useLayoutEffect(() => {
    list.current?.scrollTo({ top: 0 });
    setDrawnCount(DRAWN_AT_ONCE);
  }, [log.length]);

  return (
    <section className="qlmr-health-log">
      <button
        type="button"
        className="qlmr-health-log__head qlmr-btn--opens"
        aria-expanded={isOpen}
        onClick={() => setOpen(!isOpen)}
      >
        Health Log ({log.length})
      </button>
      {log.length === 0 && <p>No health changes yet</p>}
      <ol ref={list}>
        {shown.slice(0, drawnCount).map((entry, place) => (
          // biome-ignore lint/suspicious/noArrayIndexKey: new entries come at the end of the log.
          <HealthLogEntry key={log.length - place} entry={entry} age={healthLogAge(entry.timestamp)} />
        ))}
        {shown.length > drawnCount && (
          <EarlierEntries key={drawnCount} onNear={() => setDrawnCount(drawnCount + DRAWN_AT_ONCE)} />
        )}
      </ol>
      {hiddenCount > 0 && (
        <button type="button" className="qlmr-health-log__more" onClick={() => setOpen(true)}>
          +{hiddenCount} more
        </button>
      )}
    </section>
  );
}

/** A sentinel after the last rendered entry: calls `onNear` when it scrolls into view. */
function EarlierEntries({ onNear }: { onNear: () => void }) {
  const place = useRef<HTMLLIElement>(null);
  const isNear = useIsNear(place);
  const draw = useEffectEvent(onNear);
  useEffect(() => {
    if (isNear) draw();
  }, [isNear]);
  return <li ref={place} aria-hidden="true" />;
}
