import { useEffect } from 'react';
import { classNames } from '#shared/lib/class-names';
import { Panel } from '../kit/layout/panel';
import '../failures/failed-screen.css';
import './part-failed.css';

interface PartFailedProps {
  /** Shown instead of a page, or as a card in the corner. */
  look: 'page' | 'card';
  onRetry: () => void;
  onLeave: () => void;
}

/** Shown if a part of the client could not be loaded. */
export function PartFailed({ look, onRetry, onLeave }: PartFailedProps) {
  useEffect(() => onLeave, [onLeave]);
  return (
    <div className={classNames('qlmr-failed', look === 'card' && 'qlmr-failed--card')} role="alert">
      <Panel padding="lg" contentClassName="qlmr-failed__body">
        <h2>This part of Quillmoor couldn't be loaded</h2>
        <p>The rest of the app is still working.</p>
        <div className="qlmr-failed__actions">
          <button type="button" className="qlmr-btn qlmr-btn--primary" onClick={onRetry}>
            Try again
          </button>
          <button type="button" className="qlmr-btn" onClick={() => location.reload()}>
            Reload
          </button>
        </div>
      </Panel>
    </div>
  );
}
