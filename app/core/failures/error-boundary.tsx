import { Component, type ErrorInfo, type ReactNode } from 'react';
import { reportCrash } from '../crashes/crash-reports';

interface ErrorBoundaryProps {
  children: ReactNode;
  /** When this changes, the children are rendered again after an error. */
  resetKey: string;
  /** Shown instead of the children after an error. */
  fallback: ReactNode;
}

interface ErrorBoundaryState {
  hasError: boolean;
}

/** Catches errors that its children throw while rendering. */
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
    // If the new children threw in the same update that changed the key, rendering them again would only repeat the
    // error.
    if (hasError && previous.resetKey !== this.props.resetKey) this.setState({ hasError: false });
  }

  override render(): ReactNode {
    return this.state.hasError ? this.props.fallback : this.props.children;
  }
}
