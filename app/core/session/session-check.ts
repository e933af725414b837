import type { AuthMe } from '#shared/api/accounts';
import { SERVER_UNAVAILABLE } from '../api/answers';
import { readEmail, readPostalCode, takeAccount } from './account';
import { type AuthSlice, type AuthState, NOBODY } from './auth-state';
import { fetchMe } from './fetch-me';
import { endSession, sameSession, sessionToken, setSessionPlayerId } from './session';

/** Nothing can be done at the start until the service has answered, and one that hangs may never do so. */
const CHECK_TIMEOUT_MS = 30_000;

/** What the service said of the session: whose it is, or that it is nobody's any more. */
function settle(account: AuthMe | null): Partial<AuthState> {
  if (account === null) {
    console.warn('[session] The service does not know the session that was kept here.');
    endSession();
    return NOBODY;
  }
  setSessionPlayerId(account.id);
  return {
    ...NOBODY,
    token: sessionToken(),
    ...takeAccount(account),
    ...readPostalCode(account),
    ...readEmail(account),
  };
}

async function confirmSession(): Promise<Partial<AuthState>> {
  if (!sessionToken()) return {};
  const isSameSession = sameSession();
  const signal = AbortSignal.timeout(CHECK_TIMEOUT_MS);
  const account = await fetchMe({ signal }).catch(() => undefined);
  // Another window has signed in or out in the meantime.
  if (!isSameSession()) return confirmSession();
  // Without an answer the token stays, so that it can be tried again.
  if (account === undefined) return { token: sessionToken(), error: SERVER_UNAVAILABLE };
  return settle(account);
}

export const sessionCheckActions: AuthSlice<'checkAuth'> = (set, get) => ({
  async checkAuth() {
    set({ ...(await confirmSession()), isInitializing: false });
    if (get().isAuthenticated) void get().refreshServerTosVersion();
  },
});
