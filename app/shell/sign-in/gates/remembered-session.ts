import { useEffect } from 'react';
import { keepTrying } from '../../../core/async/keep-trying';
import { refusedConnections } from '../../../core/realtime/refused-connections';
import { useAuthStore } from '../../../core/session/auth-store';

/**
 * Signs in who was remembered as soon as the service answers, until the returned function is called. Whoever types
 * something meanwhile wants to do it themselves.
 */
function awaitService(): () => void {
  const left = new AbortController();
  const { signal } = left;
  const leave = () => left.abort();
  const isWanted = () => !signal.aborted;
  window.addEventListener('input', leave, { signal });
  void keepTrying(() => useAuthStore.getState().recheckAuth(isWanted), isWanted);
  return leave;
}

/** Leads to the sign-in page as soon as the service has forgotten the session, which no screen can do anything without. */
export function useForgottenSession(): void {
  const isAuthenticated = useAuthStore((store) => store.isAuthenticated);
  useEffect(() => {
    if (!isAuthenticated) return;
    return refusedConnections.add(() => void useAuthStore.getState().recheckAuth(() => true));
  }, [isAuthenticated]);
}

/** For a start at which the service didn't answer. */
export function useRememberedSession(): void {
  const isUnconfirmed = useAuthStore(
    ({ token, isAuthenticated, isInitializing }) => token !== null && !isAuthenticated && !isInitializing,
  );
  useEffect(() => {
    if (isUnconfirmed) return awaitService();
  }, [isUnconfirmed]);
}
