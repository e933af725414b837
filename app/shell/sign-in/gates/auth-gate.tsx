import { type ReactNode, useEffect, useLayoutEffect } from 'react';
import { useAuthStore } from '../../../core/session/auth-store';
import { LoginPage } from '../login-page';
import { LoadingView } from './loading-view';
import { TermsGate } from './terms-gate';
import { useTermsVersionRefresh } from './terms-refresh';

/** Loaded on demand, to keep the code for encrypting and sending captures out of the first script. */
const evidence = () => import('../../../safety/evidence/evidence-requests');

/** Shows the sign-in page to players who aren't signed in. */
export function AuthGate({ children }: { children: ReactNode }) {
  const isInitializing = useAuthStore((store) => store.isInitializing);
  const isAuthenticated = useAuthStore((store) => store.isAuthenticated);
  useTermsVersionRefresh(isAuthenticated);

  // A layout effect, so that the request is sent before the loading view is painted.
  useLayoutEffect(() => {
    if (isInitializing) void useAuthStore.getState().checkAuth();
  }, [isInitializing]);

  useEffect(() => {
    if (!isInitializing) void evidence().then(({ startEvidencePolling }) => startEvidencePolling());
  }, [isInitializing]);

  // biome-ignore lint/correctness/useExhaustiveDependencies: each player has other evidence requests.
  useEffect(() => {
    if (!isInitializing) void evidence().then(({ pollEvidenceRequests }) => pollEvidenceRequests());
  }, [isInitializing, isAuthenticated]);

  if (isInitializing) return <LoadingView />;
  return isAuthenticated ? <TermsGate>{children}</TermsGate> : <LoginPage />;
}
