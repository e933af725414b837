import { Component, type ErrorInfo, type ReactNode } from 'react';
import { reportCrash } from '../../crashes/crash-reports';
import { Panel } from '../../kit/layout/panel';
import './error-boundary.css';

interface ErrorBoundaryProps {
  children: ReactNode;
  /** What has failed is tried again when this changes. */
  resetKey: string;
  onHome: () => void;
}

interface ErrorBoundaryState {
  hasError: boolean;
}

/** Keeps the rest of the application working when what it holds fails while being drawn. */
export class ErrorBoundary extends Component<ErrorBoundaryProps, ErrorBoundaryState> {
  override state: ErrorBoundaryState = { hasError: false };

  static getDerivedStateFromError(): ErrorBoundaryState {
    return { hasError: true };
  }

  override componentDidCatch(error: unknown, { componentStack }: ErrorInfo): void {
    console.error('[ErrorBoundary]', error, componentStack);
    reportCrash(error);
  }

  override componentDidUpdate(previous: ErrorBoundaryProps, { hasError }: ErrorBoundaryState): void {
    // What fails in the very update that brings a new key has had its new try.
    if (hasError && previous.resetKey !== this.props.resetKey) this.setState({ hasError: false });
  }

  override render(): ReactNode {
    return this.state.hasError ? <FailedScreen onHome={this.props.onHome} /> : this.props.children;
  }
}

function FailedScreen({ onHome }: { onHome: () => void }) {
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
