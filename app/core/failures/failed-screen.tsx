/*
 * Draws the alert that stands in for a screen that threw. Reload starts the whole application
 * again, while `onHome` leaves the way back to the caller, so nothing here depends on the router.
 */
import { Panel } from '../kit/layout/panel';
import './failed-screen.css';

export function FailedScreen({ onHome }: { onHome: () => void }) {
  return (
    <div className="qlmr-failed" role="alert">
      <Panel padding="lg" contentClassName="qlmr-failed__body">
        <h2>Something went wrong on this page</h2>
        <p>Try reloading, or head back home. The rest of the app is still working.</p>
        <div className="qlmr-failed__actions">
          <button type="button" className="qlmr-btn qlmr-btn--primary" onClick={() => location.reload()}>
            Reload
          </button>
          <button type="button" className="qlmr-btn" onClick={onHome}>
            Back to Home
          </button>
        </div>
      </Panel>
    </div>
  );
}
