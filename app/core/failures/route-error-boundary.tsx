import type { ReactNode } from 'react';
import { useLocation, useNavigate } from 'react-router';
import { ErrorBoundary } from './error-boundary';
import { FailedScreen } from './failed-screen';

/** Around every screen: going to any other path recovers from one that has failed. */
export function RouteErrorBoundary({ children }: { children: ReactNode }) {
  const { pathname } = useLocation();
  const navigate = useNavigate();
  return (
    <ErrorBoundary resetKey={pathname} fallback={<FailedScreen onHome={() => navigate('/')} />}>
      {children}
    </ErrorBoundary>
  );
}
