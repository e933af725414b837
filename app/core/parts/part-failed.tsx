import { useEffect } from 'react';
import { Panel } from '../kit/layout/panel';
import '../failures/failed-screen.css';

interface PartFailedProps {
  onRetry: () => void;
  onLeave: () => void;
}

/** Stands in the place of what could not be loaded. */
export function PartFailed({ onRetry, onLeave }: PartFailedProps) {
  useEffect(() => onLeave, [onLeave]);
  return (
    <div className="qlmr-failed" role="alert">
      <Panel padding="lg" contentClassName="qlmr-failed__body">
        <h2>This page couldn't be loaded</h2>
        <p>Try again, or reload Quillmoor. The rest of the app is still working.</p>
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
