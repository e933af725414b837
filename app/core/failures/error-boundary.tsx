import { Component, type ErrorInfo, type ReactNode } from 'react';
import { reportCrash } from '../crashes/crash-reports';

interface ErrorBoundaryProps {
  children: ReactNode;
  /** What has failed is tried again when this changes. */
  resetKey: string;
  /** Stands in the place of what has failed. */
  fallback: ReactNode;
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
    return this.state.hasError ? this.props.fallback : this.props.children;
  }
}
