import { Children, type ReactNode } from 'react';
import { useLocation } from 'react-router';
import { ErrorBoundary } from './error-boundary';

/**
 * Wraps elements beside or above the screen. If one of them throws while rendering, only that one disappears, until the
 * user goes to another path.
 */
export function Apart({ children }: { children: ReactNode }) {
  const { pathname } = useLocation();
  return Children.map(children, (child) => (
    <ErrorBoundary resetKey={pathname} fallback={null}>
      {child}
    </ErrorBoundary>
  ));
}
