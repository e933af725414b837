/*
 * Keeps the terms version in the auth store up to date by three triggers: a short series of
 * retries, a slow interval and window events. They all call the same store action, and the retries
 * end as soon as the store holds a version.
 */
import { useEffect } from 'react';
import { useAuthStore } from '../../../core/session/auth-store';

const TERMS_REFRESH_RETRY_MS = [5000, 15_000, 30_000];
const TERMS_REFRESH_INTERVAL_MS = 300_000;

/**
 * Checks regularly, and when the window gets the focus, whether there are new terms. Returns the function that stops
 * it.
 */
export function watchTermsVersion(): () => void {
  const refresh = () => useAuthStore.getState().refreshServerTosVersion();
  const isUnknown = () => useAuthStore.getState().serverTosVersion === null;
  const ended = new AbortController();
  const { signal } = ended;
  let retry: ReturnType<typeof setTimeout>;

  // Each delay starts when the previous attempt has finished, so requests of this series can't
  // overlap.
  const retryAfter = ([delay, ...later]: readonly number[]) => {
    if (delay === undefined || signal.aborted || !isUnknown()) return;
    retry = setTimeout(async () => {
      if (isUnknown()) await refresh();
      retryAfter(later);
    }, delay);
  };
  retryAfter(TERMS_REFRESH_RETRY_MS);

  const interval = setInterval(refresh, TERMS_REFRESH_INTERVAL_MS);
  window.addEventListener('focus', refresh, { signal });
  window.addEventListener('online', refresh, { signal });
  return () => {
    // `clearTimeout` can't stop a retry that is already waiting for its answer; the aborted signal
    // keeps it from setting another timer.
    ended.abort();
    clearTimeout(retry);
    clearInterval(interval);
  };
}

export function useTermsVersionRefresh(isAuthenticated: boolean): void {
  useEffect(() => {
    if (isAuthenticated) return watchTermsVersion();
  }, [isAuthenticated]);
}
