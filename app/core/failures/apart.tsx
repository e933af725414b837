import { Children, type ReactNode } from 'react';
import { useLocation } from 'react-router';
import { ErrorBoundary } from './error-boundary';

/**
 * For what stands beside the screen or above it. Any of these that fails is gone until the player goes to another path,
 * and neither the others nor the screen notice.
 */
export function Apart({ children }: { children: ReactNode }) {
  const { pathname } = useLocation();
  return Children.map(children, (child) => (
    <ErrorBoundary resetKey={pathname} fallback={null}>
      {child}
    </ErrorBoundary>
  ));
}
