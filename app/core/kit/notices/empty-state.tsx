import type { ReactNode } from 'react';
import { hasContent } from '../has-content';
import '#modules/kit/pieces/empty-state.css';

interface EmptyStateProps {
  icon?: ReactNode;
  title?: ReactNode;
  children: ReactNode;
  /** A button or a link, e.g. to create the first entry. */
  action?: ReactNode;
}

/** Shown instead of an empty list. Says why there is nothing. */
export function EmptyState({ icon, title, children, action }: EmptyStateProps) {
  return (
    <div className="qlmr-empty">
      {hasContent(icon) && (
        <span className="qlmr-empty__icon" aria-hidden="true">
          {icon}
        </span>
      )}
      {hasContent(title) && <p className="qlmr-empty__title">{title}</p>}
      <p>{children}</p>
      {action}
    </div>
  );
}
