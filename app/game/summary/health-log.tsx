import { useLayoutEffect, useRef, useState } from 'react';
import { useGameStore } from '../session/game-store';
import { HealthLogEntry } from './health-log-entry';
import './health-log.css';

const HEALTH_LOG_PREVIEW_COUNT = 3;

/** What changed the players' health, combat points and cards, the newest first. */
export function HealthLog() {
  const log = useGameStore((store) => store.gameState?.healthChangeLog) ?? [];
  const [isOpen, setOpen] = useState(false);
  const list = useRef<HTMLOListElement>(null);
  const newestFirst = log.toReversed();
  const shown = isOpen ? newestFirst : newestFirst.slice(0, HEALTH_LOG_PREVIEW_COUNT);
  const hiddenCount = log.length - shown.length;

  // biome-ignore lint/correctness/useExhaustiveDependencies: a new entry is the reason to show the top.
  useLayoutEffect(() => {
    list.current?.scrollTo({ top: 0 });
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
        {shown.map((entry, place) => (
          // biome-ignore lint/suspicious/noArrayIndexKey: new entries come at the end of the log.
          <HealthLogEntry key={log.length - place} entry={entry} />
        ))}
      </ol>
      {hiddenCount > 0 && (
        <button type="button" className="qlmr-health-log__more" onClick={() => setOpen(true)}>
          +{hiddenCount} more
        </button>
      )}
    </section>
  );
}
