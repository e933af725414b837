/*
 * Shows an error with a button to try again, in the frame that empty lists use. The role `alert`
 * makes screen readers announce it when it appears.
 */
import type { ReactNode } from 'react';
import { Icon } from '../icons/icon';
import '#modules/kit/pieces/empty-state.css';

interface FailedStateProps {
  title?: string;
  children: ReactNode;
  /**
   * Is called without the click event, so a function with optional parameters can be passed.
   */
  onRetry: () => void;
  retryLabel?: string;
}

/** Shown instead of content that could not be loaded. */
export function FailedState({ title, children, onRetry, retryLabel = 'Try again' }: FailedStateProps) {
  return (
    <div className="qlmr-empty qlmr-empty--failed" role="alert">
      <span className="qlmr-empty__icon">
        <Icon name="alert" />
      </span>
      {title && <p className="qlmr-empty__title">{title}</p>}
      <p>{children}</p>
      <button type="button" className="qlmr-btn" onClick={() => onRetry()}>
        {retryLabel}
      </button>
    </div>
  );
}
