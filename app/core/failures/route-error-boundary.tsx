import type { ReactNode } from 'react';
import { useLocation, useNavigate } from 'react-router';
import { ErrorBoundary } from './error-boundary';
import { FailedScreen } from './failed-screen';

/** Wraps every screen. After an error, going to another path shows that screen. */
export function RouteErrorBoundary({ children }: { children: ReactNode }) {
  const { pathname } = useLocation();
  const navigate = useNavigate();
  return (
    <ErrorBoundary resetKey={pathname} fallback={<FailedScreen onHome={() => navigate('/')} />}>
      {children}
    </ErrorBoundary>
  );
}
