import { type ReactNode, useEffect, useLayoutEffect } from 'react';
import { isBroadcastWindow } from '../../../core/device/which-window';
import { inPart } from '../../../core/parts/in-part';
import { useAuthStore } from '../../../core/session/auth-store';
import { pollEvidenceRequests, startEvidencePolling } from '../../../safety/evidence/evidence-requests';
import { LoginPage } from '../login-page';
import { LoadingView } from './loading-view';
import { useForgottenSession, useRememberedSession } from './remembered-session';
import { TermsGate } from './terms-gate';
import { useTermsVersionRefresh } from './terms-refresh';

const LapsedSession = inPart(() => import('./lapsed-session'), 'LapsedSession');

/** Lets nobody in who isn't signed in. */
export function AuthGate({ children }: { children: ReactNode }) {
  const isInitializing = useAuthStore((store) => store.isInitializing);
  const isAuthenticated = useAuthStore((store) => store.isAuthenticated);
  const hasLapsed = useAuthStore((store) => store.hasLapsed);
  /** Asked on the sign-in page, also of somebody whose session lapsed as they deleted the account elsewhere. */
  const isRestoring = useAuthStore((store) => store.pendingRestore !== null);
  useTermsVersionRefresh(isAuthenticated);
  useRememberedSession();
  useForgottenSession();

  // Asked before the loading view is painted, the service answers sooner.
  useLayoutEffect(() => {
    if (isInitializing) void useAuthStore.getState().checkAuth();
  }, [isInitializing]);

  useEffect(() => {
    if (!isInitializing) startEvidencePolling();
  }, [isInitializing]);

  // biome-ignore lint/correctness/useExhaustiveDependencies: whoever signs in or out has requests of their own.
  useEffect(() => {
    if (!isInitializing) void pollEvidenceRequests();
  }, [isInitializing, isAuthenticated]);

  // What a player does to get in is nothing for the viewers of their stream.
  if (!isAuthenticated && isBroadcastWindow()) return null;
  if (isInitializing) return <LoadingView />;
  if (!isAuthenticated || isRestoring) return <LoginPage />;
  return (
    <TermsGate>
      {children}
      {hasLapsed && !isBroadcastWindow() && <LapsedSession />}
    </TermsGate>
  );
}
