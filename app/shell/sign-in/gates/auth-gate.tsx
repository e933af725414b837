import { type ReactNode, useEffect, useLayoutEffect } from 'react';
import { useAuthStore } from '../../../core/session/auth-store';
import { LoginPage } from '../login-page';
import { LoadingView } from './loading-view';
import { TermsGate } from './terms-gate';
import { useTermsVersionRefresh } from './terms-refresh';

/** The first picture doesn't wait for what seals and sends captures. */
const evidence = () => import('../../../safety/evidence/evidence-requests');

/** Lets nobody in who isn't signed in. */
export function AuthGate({ children }: { children: ReactNode }) {
  const isInitializing = useAuthStore((store) => store.isInitializing);
  const isAuthenticated = useAuthStore((store) => store.isAuthenticated);
  useTermsVersionRefresh(isAuthenticated);

  // Asked before the loading view is painted, the service answers sooner.
  useLayoutEffect(() => {
    if (isInitializing) void useAuthStore.getState().checkAuth();
  }, [isInitializing]);

  useEffect(() => {
    if (!isInitializing) void evidence().then(({ startEvidencePolling }) => startEvidencePolling());
  }, [isInitializing]);

  // biome-ignore lint/correctness/useExhaustiveDependencies: whoever signs in or out has requests of their own.
  useEffect(() => {
    if (!isInitializing) void evidence().then(({ pollEvidenceRequests }) => pollEvidenceRequests());
  }, [isInitializing, isAuthenticated]);

  if (isInitializing) return <LoadingView />;
  return isAuthenticated ? <TermsGate>{children}</TermsGate> : <LoginPage />;
}
